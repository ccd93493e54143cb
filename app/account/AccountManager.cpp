/*
 * Holds one user record and one set of bindings, and keeps both in step with the account service.
 * Replies for the signed-in user pass through Take, which lays changes still waiting in the Outbox
 * over the server's numbers, so that a late record does not undo what the child has just earned.
 * Many changes are made here first and sent afterwards; spending is taken back when it fails.
 * Since another user may sign in while a request is under way, several callbacks compare their
 * user id with the current one before they touch the shared record.
 */
#include "app/account/AccountManager.h"

#include <algorithm>

#include "app/account/ChildOnDevice.h"
#include "app/account/PlatformCallBack.h"
#include "app/account/PointsPayment.h"
#include "app/account/SentCode.h"
#include "app/account/StartStep.h"
#include "app/baselib/Digest.h"
#include "app/core/AppConfig.h"
#include "app/core/EditorGameData.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/GradeTool.h"
#include "app/data/Info.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Accounts.h"
#include "app/net/records/Coins.h"
#include "app/net/records/Stages.h"
#include "engine/files.h"

namespace app {

APP_PART(AccountManager)

// ---- what follows from a record ----

QEMBOSex QEMBOUserInfo::sex() const {
  // Whatever is neither M nor F, an empty text included, counts as unknown.
  return gender == "M" ? QEMBOSex::Boy : gender == "F" ? QEMBOSex::Girl : QEMBOSex::UnKnown;
}
QEMBOAgeGroup QEMBOUserInfo::ageGroup() const {
  // A group chosen on this device wins over the one inside the record's extra JSON, which is
  // parsed again at each call.
  return storedAgeGroup != QEMBOAgeGroup::UnKnow ? storedAgeGroup : ageGroupOf(jsonOf(extra)["ageGroup"].text());
}
int QEMBOUserInfo::freeGrade() const {
  // Zero is a real value here, so only the negative default falls through to the record.
  if (storedFreeGrade >= 0) return storedFreeGrade;
  int sum = 0;
  const Value record = jsonOf(extra);
  // The grades of all trial units are added up: units with grades 3 and 5 give 8.
  for (const Value::Member& unit : record["trialUnitList"].members()) sum += int(unit.value["grade"].integer());
  return sum;
}
std::string QEMBOUserInfo::headImageUrl() const {
  // A picture that begins with http is already a full address; any other is a name that the
  // configuration turns into one.
  return headImage.empty() || headImage.starts_with("http") ? headImage : QB::Config->GetHeadImageUrl(headImage);
}
std::string QEMBOUserInfo::photoFrameUrl() const {
  return photoFrame.empty() ? photoFrame : QB::Config->GetPhotoFrameUrl(photoFrame);
}

// ---- outside accounts ----

static const char* platformOf(BindType type) {  // as the account servers call it
  // The position in this list is the numeric value of BindType, so the two must be changed
  // together. Types without a name here have an empty entry.
  static constexpr const char* names[] = {"", "wx",     "apple",    "xiaomi", "vivo",  "phone",
                                          "", "zuvire", "aligenie", "huawei", "lenovo"};
  return names[int(type)];
}
std::string QEMBOBindInfo::GetThirdIdByType(BindType type) const {
  for (const auto& [platform, id] : thirdIds)
    if (platform == platformOf(type)) return id;
  // Empty stands for not bound; IsBind and the tests built on it rely on this.
  return {};
}

template <class Request> static Request accountRequest() {
  Request request;
  request.apkVersion = GlobalConfig::Instance()->VersionCode();
  request.epgVersion = AppConfig::epgVersion;
  // These fields do not exist in every request type. The test is made while compiling, so one
  // function can serve them all, and a type without the field simply skips the line.
  if constexpr (requires { request.product; }) request.product = "qembo";
  if constexpr (requires { request.deviceCode; }) request.deviceCode = ID::deviceCode;
  if constexpr (requires { request.deviceType; }) request.deviceType = "mobile";
  return request;
}

// Exactly 32 lower-case hexadecimal digits pass, so a file that was cut short or left empty does
// not count as a code.
static bool isDeviceCode(const std::string& text) {
  constexpr size_t digits = 32;
  return text.size() == digits && text.find_first_not_of("0123456789abcdef") == text.npos;
}

// All progress hangs on this code, so it is kept twice: either copy mends the other.
void AccountManager::GetDeviceId(Handler<const std::string&> complete) {
  const std::string file = Files::dataPath() + "/device-code";
  std::string spare;
  Files::read(file, spare);
  // The file comes first if it is well formed, then the preference. Only when that is empty too is
  // a new code made, because a new code makes this a new device to the server.
  std::string code = isDeviceCode(spare) ? spare : Preferences::text("DeviceCode");
  if (code.empty()) code = UUID::Create();
  // The file is written only if it differs from the chosen code, while the preference is set at
  // every start.
  if (code != spare) Files::write(file, code);
  Preferences::set("DeviceCode", code);
  complete(code);
}

// To our own service the device names its children, and those whose accounts were closed, and hears whose was closed
// elsewhere. Its list of these, be it empty, is the mark by which it is known.
struct DeviceChildrenRequest : PlatformDeviceBindRequest {
  // Both lists are read when the request is created, so a second attempt with the same object
  // names the same children.
  std::vector<std::string> players = childrenOnDevice(), closed = closedOnDevice();
  void fields(FieldList& list) {
    PlatformDeviceBindRequest::fields(list);
    OwnService::Add(list, "players, closed", {players, closed});
  }
};
struct DeviceChildrenResponse : PlatformDeviceBindResponse {
  Value closed;
  FIELDS(PlatformDeviceBindResponse, closed)
};

void AccountManager::GetUserId(const std::string& deviceId, Handler<const std::string&> complete) {
  // A user id set for testing ends the search here, without a request.
  const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::UserId);
  if (test && !test->userId.empty()) return complete(test->userId);
  DeviceChildrenRequest request;
  request.deviceCode = deviceId;
  request.product = "qembo";
  // Same server and path as GetDeviceBindList, but with the extended request and response types.
  constexpr Endpoint<DeviceChildrenRequest, DeviceChildrenResponse> ask{WebMgr::GetDeviceBindList.server,
                                                                        WebMgr::GetDeviceBindList.path};
  const auto take = [=](const DeviceChildrenResponse& reply) {
    // An error reply gives an empty id and changes nothing else: no child is forgotten, and
    // nothing is learned about the service.
    if (reply.code) return complete({});
    OwnService::Learn(reply.closed.kind() == Value::List);
    for (const Value::Member& closed : reply.closed.members()) forgetOnDevice(closed.value.text());
    // The first user bound to the device is taken; the guest's id serves only when there is none.
    complete(!reply.userMap.empty() ? reply.userMap.front().second.uid : reply.guest);
  };
  ask(request, [=](const DeviceChildrenResponse& reply) {
    // A second attempt is made only if the first failed while our own service was believed to be
    // there. In all other cases this reply is final, so there are at most two requests.
    if (!reply.code || !OwnService::IsHere()) return take(reply);
    OwnService::Learn(false);  // another may have taken its place, and gets the plain request
    ask(request, [=](const DeviceChildrenResponse& plain) {
      // The order matters: a successful reply makes take learn again from its closed list, which
      // replaces this value. True therefore stands only when the plain request failed as well.
      OwnService::Learn(true);  // as long as nobody else answers
      take(plain);
    });
  });
}

void AccountManager::GetBindList(const std::string& userId, Handler<const QEMBOBindInfo&> complete) {
  auto request = accountRequest<UF_GetBindListByUidRequest>();
  request.uid = userId;
  const Ref<AccountManager> self = this;
  WebMgr::GetBindListByUid(request, [=](const UF_GetBindListByUidResponse& reply) {
    // On an error the bindings known so far stay, and complete receives those.
    if (!reply.code) self->bindInfo.thirdIds = reply.userInfo.thridIds;
    if (const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::BindThird)) {
      // The test setting replaces the server's answer altogether: with isBindThird false the user
      // has no bindings, whatever the reply said.
      self->bindInfo = {};
      if (test->isBindThird) self->bindInfo.thirdIds = {{platformOf(BindType::Phone), test->userId}};
    }
    complete(self->bindInfo);
  });
}

// A service may bind whomever the request names. So an account that is known names its own child: the guest who asks
// must not take its place.
void AccountManager::BindThird(BindType type, const std::string& thirdId,
                               Handler<const std::string&, Outcome> complete) {
  auto known = accountRequest<UF_GetBindUidRequest>();
  known.thirdId = thirdId;
  known.thirdType = platformOf(type);
  // Second half of the work, run once it is known whose id to send. If the guest g1 signs in with
  // an account that belongs to c7, the request names c7, and c7 is the id that complete receives.
  const auto bind = [=](const std::string& uid) {
    auto request = accountRequest<PlatformWXBindRequest>();
    request.thirdId = thirdId;
    request.thirdType = platformOf(type);
    request.uid = uid;
    WebMgr::BindThird(request, [=](const PlatformWXBindResponse& reply) {
      // The service may name the user it has bound; if it names none, the id that was sent holds.
      // Empty is kept for failure.
      complete(reply.code ? std::string() : reply.bindUid.empty() ? uid : reply.bindUid, reply.outcome());
    });
  };
  WebMgr::GetBindUidList(known, [=](const UF_GetBindUidResponse& reply) {
    // No answer does not mean that the account is unknown. Going on would name the guest for an
    // account that may already have a child, so the binding stops here.
    if (reply.outcome() == Outcome::Unanswered) return complete({}, reply.outcome());
    bind(reply.bindList.empty() ? ID::usrId : reply.bindList.front());
  });
}

void AccountManager::UnbindThird(BindType type, Done complete) {
  auto request = accountRequest<UF_UnbindRequest>();
  // The outside id comes from the bindings held in memory, so GetBindList must have filled them
  // before.
  request.thirdId = bindInfo.GetThirdIdByType(type);
  request.thirdType = platformOf(type);
  request.uid = ID::usrId;
  const Ref<AccountManager> self = this;
  WebMgr::UnbindThird(request, [=](const UF_UnbindResponse& reply) {
    if (reply.code) return complete(reply.outcome());
    // The bindings are read again before success is reported, so that callers can use GetBindInfo
    // at once.
    self->GetBindList(ID::usrId, [=](const QEMBOBindInfo&) { complete(Outcome::Done); });
  });
}

void AccountManager::LoginOut(Handler<const std::string&, Outcome> complete) {
  auto request = accountRequest<PlatformLogoutRequest>();
  request.uid = ID::usrId;
  WebMgr::LoginOut(request, [=](const PlatformLogoutResponse& reply) {
    // Neither the current id nor the stored record is changed here. Moving on to the guest is up
    // to the caller, for which an empty id means that the user stays signed in.
    complete(reply.code ? std::string() : reply.guestUid, reply.outcome());
  });
}

void AccountManager::CancleAccount(const std::string& userId, Handler<bool, const std::string&> complete) {
  auto request = accountRequest<UF_CancelUserRequest>();
  request.userId = userId;
  WebMgr::CancleAccount(request, [=](const UF_CancleUserResponse& reply) {
    complete(!reply.code, reply.code ? std::string() : reply.data.guestId);
  });
}

void AccountManager::GetVerifyCode(const std::string& phone, Handler<int> complete) {
  auto request = accountRequest<UF_GetMobileVerifyRequest>();
  request.phoneNumber = phone;
  request.type = "login";
  WebMgr::GetVerifyCode(request, [=](const UF_GetMobileVerifyResponse& reply) {
    // Emptied first, so that a message from an earlier request cannot be taken for this one.
    PlatformCallBack::lastMessage.clear();
    const std::string& message = reply.phoneMessage;
    // The reply's text is tried as a file path. If it can be read, its content becomes lastMessage
    // and the flag stays false; if it names a file that cannot be read here, the flag becomes
    // true. An empty text leaves both unset.
    SentCode::isElsewhere = !message.empty() && !Files::read(message, PlatformCallBack::lastMessage);
    complete(reply.code);
  });
}
void AccountManager::ConfirmVerifyCode(const std::string& phone, const std::string& code, Done complete) {
  auto request = accountRequest<UF_ConfirmVerifyRequest>();
  request.phoneNumber = phone;
  // The same type under which GetVerifyCode asked for the code.
  request.type = "login";
  request.verifyCode = code;
  WebMgr::ConfirmVerifyCode(request, [=](const UF_ConfirmVerifyResponse& reply) { complete(reply.outcome()); });
}

// ---- the record ----

// Several devices may each have a change to tell. Our own service adds it; any other gets the value that follows, by
// which the change is known again when only the reply was lost.
struct BrainChangeRequest : UF_UpdateBrainRequest {
  // The first is the difference still to be told; the second is the total last worked out for
  // sending, zero while there has been none.
  int brainChange = 0, valueSent = 0;
  FIELDS(UF_UpdateBrainRequest, brainChange, valueSent)
};
static constexpr Endpoint<BrainChangeRequest, UF_UpdateBrainResponse> changeBrain{WebMgr::UpdateBrain.server,
                                                                                  WebMgr::UpdateBrain.path};
static bool renewBrain(BrainChangeRequest& letter, const UF_InfoGetResponse& has) {
  const int before = has.data.brainScore;
  // With 40 on record and a change of 5, 45 is sent and noted. If the record then reads 45, the
  // change has arrived and nothing more is sent; if another device has made it 50, the next
  // attempt sends 55.
  if (letter.valueSent && letter.valueSent == before) return false;
  if (!letter.brainChange) return letter.brainScore > before;  // older apps noted the value alone
  letter.brainScore = letter.valueSent = std::max(before + letter.brainChange, 0);
  return true;
}
static const Outbox::Renewal brain(WebMgr::UpdateBrain, WebMgr::UsrInfoGet, renewBrain, Outbox::Renewal::NotOurs);

static bool renewGrade(UF_UpdateLeanGradeRequest& letter, const UF_InfoGetResponse& has) {
  // A grade is worth sending only if it raises the record: a waiting 12 is dropped when the server
  // already has 15.
  return letter.grade > has.data.grade;
}
static const Outbox::Renewal grade(WebMgr::UpdateGrade, WebMgr::UsrInfoGet, renewGrade, Outbox::Renewal::NotOurs);

static constexpr int highestGrade = Info::MAX_UNIT * GradeTool::levels;  // pages go through all units up to the child's

void AccountManager::Take(const UF_InfoGetResponseData& record) {
  // For another user everything is cleared, including points, task status and the stored age
  // group, which the assignment of the record further down does not touch.
  if (userInfo.userId != record.userId) userInfo = {};
  // The highest of three grades is kept: 12 here, 10 on record and 13 waiting give 13. This has to
  // be worked out before the record overwrites userInfo.
  int grade = std::max(userInfo.grade, record.grade);  // the record may be older than the last lesson
  for (const auto& waiting : Outbox::Waiting(WebMgr::UpdateGrade, record.userId))
    grade = std::max(grade, waiting.grade);
  // Only the server's part is replaced; the fields that QEMBOUserInfo adds keep their values.
  static_cast<UF_InfoGetResponseData&>(userInfo) = record;
  // Comes after the assignment, because TakeCoins looks up the waiting letters by userInfo.userId.
  TakeCoins(record.coinsNum);
  int brainScore = record.brainScore;
  // Waiting changes are added to the server's value: 40 with +5 and -2 waiting gives 43. The limit
  // at zero applies to the sum, not to the single steps.
  for (const auto& waiting : Outbox::Waiting(changeBrain, record.userId)) brainScore += waiting.brainChange;
  SetUserBrain(std::max(brainScore, 0));
  userInfo.grade = std::min(grade, highestGrade);
  // The record can only set the task to finished. A false leaves the status alone, since it may be
  // older than what was done here.
  if (record.isFinishDayTask) userInfo.dayTaskStatus = QEMBOTaskStatus::Finish;
  // Test values come last so that nothing above can replace them.
  if (const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::Grade)) userInfo.grade = test->grade;
  if (const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::DayTaskComplete))
    userInfo.dayTaskStatus = test->dayTaskComplete ? QEMBOTaskStatus::Finish : QEMBOTaskStatus::None;
}

int AccountManager::TakeCoins(int known) {
  // Rewards that wait are added and prices that wait are subtracted: 100 known, a reward of 10 and
  // a price of 30 give 80. The result is stored as well as returned, and does not fall below zero.
  for (const auto& reward : Outbox::Waiting(WebMgr::CoinAdd, userInfo.userId))
    known += CoinRules::Instance()->CoinsOf(reward.strategyCode);
  for (const auto& price : Outbox::Waiting(WebMgr::CoinUse, userInfo.userId)) known -= price.count;
  return userInfo.coinsNum = std::max(known, 0);
}

void AccountManager::Login(const std::string& userId, Done complete) {
  const DeviceInfo device = PlatformCallBack::GetDeviceInfo();
  UF_LoginRequest request;
  request.userId = userId;
  request.channel = GlobalConfig::Instance()->channelStr();
  request.apkVersion = request.appVersion = GlobalConfig::Instance()->VersionCode();
  request.orderStatus = AppConfig::orderStatus;
  // The address comes from the reply to an earlier login, so the first login of a run may go
  // without it.
  if (!WebTool::Ip.empty()) request.ip = WebTool::Ip;
  request.platform = AppConfig::platform();
  request.deviceCode = device.model;
  request.deviceType = "mb." + AppConfig::platform();
  request.macAddress = device.macId;
  request.osVersion = device.versionName;
  const Ref<AccountManager> self = this;
  WebMgr::Login(request, [=](const UF_LoginResponse& reply) {
    if (userId != ID::usrId) return complete(Outcome::Refused);  // somebody else has signed in meanwhile
    if (!reply.code) {
      self->Take(reply.data);
      WebTool::Ip = reply.data.ip;
    } else if (self->userInfo.userId != userId) {
      self->userInfo = {};  // rather no record than that of the user before
    }
    complete(reply.outcome());
  });
}

void AccountManager::GetUserInfo(const std::string& userId, Handler<const QEMBOUserInfo&> complete) {
  struct Found {
    UF_InfoGetResponse user;
    UF_CoinGetResponse points;
  };
  const auto found = std::make_shared<Found>();
  const Ref<AccountManager> self = this;
  // Runs once both replies are in, in whichever order they come. They meet in the shared Found,
  // which lives as long as one of the callbacks holds it.
  const Handler<> part = afterAll(2, [=] {
    // Without the user record there is no result, whereas missing points merely leave integeNum as
    // it was, or zero for another user.
    if (found->user.code) return complete({});
    QEMBOUserInfo other;
    // Decided when the replies are in, not when they were asked for: if the user has changed
    // meanwhile, the answer goes into the temporary and leaves userInfo alone. That temporary ends
    // with this callback, so complete must copy what it wants to keep.
    const bool isCurrent = userId == ID::usrId;
    QEMBOUserInfo& info = isCurrent ? self->userInfo : other;
    if (isCurrent) self->Take(found->user.data);
    else static_cast<UF_InfoGetResponseData&>(info) = found->user.data;
    // Must follow Take, which clears the points when the user is a new one.
    if (!found->points.code) info.integeNum = found->points.data.count;
    complete(info);
  });
  UF_InfoGetRequest user;
  user.userId = userId;
  WebMgr::UsrInfoGet(user, [=](const UF_InfoGetResponse& reply) {
    found->user = reply;
    part();
  });
  UF_CoinGetRequest points;
  points.userId = userId;
  points.type = "gold_coin";
  WebMgr::CoinGet(points, [=](const UF_CoinGetResponse& reply) {
    found->points = reply;
    part();
  });
}

void AccountManager::UpdateUserInfo(const std::string& userId, const QEMBOProfile& info, Done done) {
  UF_InfoUpdateRequest request;
  request.userId = userId;
  if (!info.skin.empty()) request.skin = info.skin;
  if (!info.photoFrame.empty()) request.photoFrame = info.photoFrame;
  if (!info.birthday.empty()) request.birthday = info.birthday;
  if (!info.nickname.empty()) request.nickname = info.nickname;
  // The WeChat picture wins over a head image given with it. Sending an image of one's own also
  // switches the WeChat picture off.
  if (info.isUseWechatHead) {
    request.isUseWechatHead = "Y";
  } else if (!info.headImage.empty()) {
    request.isUseWechatHead = "N";
    request.headImage = info.headImage;
  }
  if (info.sex != QEMBOSex::UnKnown) request.gender = info.sex == QEMBOSex::Boy ? "M" : "F";
  const Ref<AccountManager> self = this;
  // Noted before the request, because reading the record again overwrites it, and the old address
  // is needed to find the local copy of a replaced photo.
  const std::string before = userInfo.headImage;
  WebMgr::UsrInfoUpdate(request, [=](const UF_InfoUpdateResponse& reply) {
    if (reply.code || userId != ID::usrId) return done(reply.outcome());
    self->GetUserInfo(userId, [=](const QEMBOUserInfo& now) {
      const bool wasPhoto = before.starts_with("http") && now.headImage != before;
      if (wasPhoto) Files::remove(ImageMgr::Instance()->LocalPath(before));  // the service has deleted it, too
      done(Outcome::Done);
    });
  });
}
void AccountManager::UpdateUserSkin(const std::string& userId, const std::string& skin, Done complete) {
  // Fields not named here stay empty and are therefore not sent; the next two methods work the
  // same way.
  UpdateUserInfo(userId, {.skin = skin}, complete);
}
void AccountManager::UpdateUserHead(const std::string& userId, const std::string& head, Done complete) {
  UpdateUserInfo(userId, {.headImage = head}, complete);
}
void AccountManager::UpdateUserPhotoFrame(const std::string& userId, const std::string& frame, Done complete) {
  UpdateUserInfo(userId, {.photoFrame = frame}, complete);
}

void AccountManager::UpdateUserAgeGroup(const std::string& userId, QEMBOAgeGroup ageGroup, Done complete) {
  if (userInfo.ageGroup() != QEMBOAgeGroup::UnKnow) return complete(Outcome::Done);
  // Set before the request goes out, so ageGroup() answers at once and a second call already ends
  // at the check above.
  userInfo.storedAgeGroup = ageGroup;
  UF_AgeGroupRequest request;
  request.userId = userId;
  request.ageGroup = codeOf(ageGroup);
  request.reset = true;
  WebMgr::UpdateUserAageGroup(request, [=](const UF_AgeGroupResponse& reply) { complete(reply.outcome()); });
}

void AccountManager::UpdateUserGrade(const std::string& userId, int grade, Done complete) {
  // Limited before the comparison, so a child already at the highest grade causes no request.
  grade = std::min(grade, highestGrade);
  if (grade <= userInfo.grade) return complete(Outcome::Done);
  // Raised before the letter is sent. Should an older record arrive meanwhile, Take keeps the
  // higher grade.
  userInfo.grade = grade;
  UF_UpdateLeanGradeRequest request;
  request.userId = userId;
  request.grade = grade;
  Outbox::Send(WebMgr::UpdateGrade, request, [=](const UF_BaseResponse& reply) { complete(reply.outcome()); });
}
void AccountManager::UpdateUserFreeGrade(const std::string&, int grade, Done complete) {
  // Nothing is sent. From now on freeGrade() gives this number instead of the record's sum, until
  // the record of another user clears it.
  userInfo.storedFreeGrade = grade;
  complete(Outcome::Done);
}
void AccountManager::UpdateDayTaskStatus(const std::string&, QEMBOTaskStatus status) {
  userInfo.dayTaskStatus = status;
}
void AccountManager::UpdatePKCount(const std::string&, bool isWin, Done callBack) {
  // Both counts change only in memory, and the next record replaces them.
  ++userInfo.pkCount;
  userInfo.pkWinCount += isWin;
  callBack(Outcome::Done);
}
void AccountManager::SetUserBrain(int brainScore) {
  // The score is held in two places, and going through this method keeps them equal.
  userInfo.brainScore = DataMgr::Instance()->Player.brainScore = brainScore;
}
void AccountManager::UpdateUserBrain(const std::string& userId, int brainOffset, Done complete) {
  BrainChangeRequest request;
  request.userId = userId;
  // With a score of 3, an offset of -10 becomes -3. The limit applies to the change itself, since
  // a service that adds changes would otherwise subtract more than was lost here.
  request.brainChange = std::max(brainOffset, -userInfo.brainScore);  // nobody loses more than there is
  // Both forms travel together: the change for a service that adds, the total for one that stores
  // values.
  request.brainScore = userInfo.brainScore + request.brainChange;
  SetUserBrain(request.brainScore);
  Outbox::Send(changeBrain, request, [=](const UF_BaseResponse& reply) { complete(reply.outcome()); });
}

// ---- coins and points ----

void AccountManager::TellBalances() {
  QB::Event->Fire(CoinUpdateGameEventArgs(userInfo.coinsNum));
  QB::Event->Fire(IntegralUpdateGameEventArgs(userInfo.integeNum));
}

void AccountManager::start() {
  // Once the waiting letters have gone, the server's balances can be read again. The reference is
  // tested because this listener may be called after the manager is gone.
  Outbox::Instance()->CaughtUp.add([self = Ref(this)] {
    if (self) self->RefreshBalances();
  });
}
void AccountManager::RefreshBalances(Handler<> complete) {
  GetUserInfo(ID::usrId, [self = Ref(this), complete](const QEMBOUserInfo&) {
    // The pages are told before complete runs, so a caller that goes on from there finds them up
    // to date.
    self->TellBalances();
    complete();
  });
}

void AccountManager::AddUserCoinOrIntegral(const std::string& userId, const std::string& strategyCode,
                                           const std::string& description, Done callback) {
  UF_CoinAddRequest request;
  request.userId = userId;
  request.strategyCode = strategyCode;
  request.description = description;
  const Ref<AccountManager> self = this;
  Outbox::Send(WebMgr::CoinAdd, request, [=](const UF_CoinAddResponse& reply) {
    // The reward waits in the Outbox, so the coins are shown already. This does not count them
    // twice later: Take starts from the server's number and adds whatever is still waiting to
    // that.
    if (reply.code == Outbox::Waits && userId == self->userInfo.userId) {
      self->userInfo.coinsNum += CoinRules::Instance()->CoinsOf(strategyCode);  // any other shows when it has arrived
      self->TellBalances();
    }
    if (reply.code) return callback(reply.outcome());
    // Once the service has accepted the reward, the balances are read from it instead of being
    // worked out here.
    self->GetUserInfo(userId, [=](const QEMBOUserInfo&) {
      self->TellBalances();
      callback(Outcome::Done);
    });
  });
}

void AccountManager::AddUserCoins(const std::string& userId, int coins, const std::string& description, Done callback) {
  // The service is told a rule, not an amount. An amount for which there is no rule is refused
  // without a request.
  const std::string rule = CoinRules::Instance()->For(coins);
  if (rule.empty()) callback(Outcome::Refused);
  else AddUserCoinOrIntegral(userId, rule, description, callback);
}

static void spend(const std::string& userId, int count, const std::string& type, const std::string& description,
                  const std::string& key, AccountManager::Done callback) {
  UF_CoinUseRequest request;
  request.userId = userId;
  request.count = count;
  request.type = type;
  request.description = description;
  const Handler<const UF_CoinUseResponse&> answered = [=](const UF_CoinUseResponse& reply) {
    callback(reply.outcome());
  };
  const std::string url = addressOf(WebMgr::CoinUse.server, WebMgr::CoinUse.path);
  // Sent directly and not through the Outbox, so the caller learns the outcome of this one
  // attempt. The key is empty for coins and names the payment for points.
  WebConnector::Send({.url = url,
                      .fill = WebConnector::JsonBody(request),
                      .done = WebConnector::Finish(url, answered, {}),
                      .key = key});
}

// The balance falls at once, and rises again when the server takes nothing.
template <class Event> static AccountManager::Done takeAhead(int QEMBOUserInfo::*balance, QEMBOUserInfo& user,
                                                             int amount, AccountManager::Done callback) {
  // No more is taken than is there: with 30 left and a price of 50, taken is 30, and exactly those
  // 30 come back on failure.
  const int taken = std::min(user.*balance, amount);
  const int left = user.*balance -= taken;
  QB::Event->Fire(Event(left));
  // The user is held by reference, so it must outlive the request, as the manager's own userInfo
  // is meant to. The id is copied, for comparison with whoever is signed in when the answer comes.
  return [=, &user, userId = user.userId](Outcome isSpent) {
    // If 30 of 100 were taken, 70 should still be there. Any other balance, or another user, means
    // that the number was changed since, and giving back 30 could count them twice.
    const bool wasReadAnew = user.userId != userId || user.*balance != left;
    if (!isSpent && !wasReadAnew) QB::Event->Fire(Event(user.*balance += taken));
    callback(isSpent);
  };
}
void AccountManager::UseUserCoins(const std::string& userId, int amount, Done callback) {
  amount = std::abs(amount);
  // The service's names run across the app's: coins are spent as integral, points as gold_coin. As
  // takeAhead is an argument, the balance has fallen before spend sends anything.
  spend(userId, amount, "integral", {}, {},
        takeAhead<CoinUpdateGameEventArgs>(&QEMBOUserInfo::coinsNum, userInfo, amount, callback));
}
void AccountManager::OweUserCoins(const std::string& userId, int amount) {
  UF_CoinUseRequest request;
  request.userId = userId;
  request.count = amount;
  Outbox::Send(WebMgr::CoinUse, request);
  // There is no way back as in takeAhead: the letter stays due, and TakeCoins subtracts it from
  // each new record while it waits. The balance shown stops at zero.
  QB::Event->Fire(CoinUpdateGameEventArgs(userInfo.coinsNum = std::max(0, userInfo.coinsNum - amount)));
}
void AccountManager::UseUserIntegal(const std::string& userId, int amount, const std::string& description,
                                    Done callback) {
  amount = std::abs(amount);
  const PointsPayment payment{userId, amount, description};
  const Done answered = [=](Outcome outcome) {
    // Without an answer the payment may still have been carried out, so it is not forgotten. Any
    // real answer, a refusal too, settles it.
    if (outcome != Outcome::Unanswered) payment.Forget();
    callback(outcome);
  };
  spend(userId, amount, "gold_coin", description, payment.Name(),
        takeAhead<IntegralUpdateGameEventArgs>(&QEMBOUserInfo::integeNum, userInfo, amount, answered));
}

}  // namespace app
