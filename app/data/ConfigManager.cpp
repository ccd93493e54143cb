#include "app/data/ConfigManager.h"

#include <algorithm>
#include <memory>

#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/net/records/AppSettings.h"
#include "engine/clock.h"
#include "engine/routine.h"

namespace app {

APP_PART(ConfigManager)

static bool isOn(const Value& extra, const char* key) { return asText(extra[key]) == "1"; }

bool ConfigManager::IsApple() const { return isChannel(ChannelEnum::apple_mobile); }

// ---- start-up ----

void ConfigManager::Initialize(const std::string& userId, Complete complete) {
  if (IsApple()) {
    m_btnResumePayShow = m_LotteryParentLockShow = false;
    m_h5PayShow = m_forceBindShow = m_singleOrderShow = m_AppleStoreH5PayShow = true;
  }
  LoadAll(userId, complete);
}

// The child does not wait for a server that keeps silent: once patience is at an end the remaining steps only begin,
// and their answers count when they come.
Routine ConfigManager::LoadAll(std::string userId, Complete complete) {
  constexpr double patience = 8;  // seconds for all steps together
  const double end = Time::realNow + patience;
  for (const auto step :
       {&ConfigManager::LoadH5Config, &ConfigManager::LoadSwitchConfig, &ConfigManager::LoadAuditConfig,
        &ConfigManager::LoadImageConfig, &ConfigManager::LoadRankConfig, &ConfigManager::LoadSeasonConfig,
        &ConfigManager::LoadFreeTrailConfig}) {
    const auto done = std::make_shared<bool>(false);
    const Complete finished = [done](bool) { *done = true; };
    (this->*step)(userId, finished);
    while (!*done && Time::realNow < end) co_await nextFrame();
  }
  complete(true);
}

void ConfigManager::LoadColumn(const std::string& userId, const char* column, Handler<int, const Materials&> complete) {
  const auto take = [=](const PageDetailsResponse& reply) {
    complete(reply.code, QEMBOParseHelper::MaterialsOf(reply));
  };
  WebMgr::GetPageDetails(detailsWithExtra(userId, column), whileAlive(this, take));
}

// ---- switches ----

struct ConfigManager::Switch {
  const char *name, *key;                             // of the material, and of the value in its extra
  bool ConfigManager::*flag;                          // null: the front page, which has two
  enum { Either, Text, TrimmedText } named = Either;  // the name stands in its description or text

  bool Fits(const PageDetailResponseMaterial& material) const {
    if (named == TrimmedText) return trimmed(material.text) == name;
    return material.text == name || (named == Either && material.description == name);
  }
};

void ConfigManager::LoadSwitchConfig(const std::string& userId, Complete complete) {
  using C = ConfigManager;
  static const std::vector<Switch> table{{"font_page", "show", nullptr},
                                         {"btn_activity", "show", &C::m_btnActivityShow},
                                         {"btn_order", "show", &C::m_btnFontPageOrderShow},
                                         {"btn_douyin", "show", &C::m_btnDouYinShow},
                                         {"vedio_auto_play", "auto_play", &C::m_vedioAutoPlay},
                                         {"vedio_auto_next", "auto_next", &C::m_vedioAutoNext},
                                         {"show_free_lesson", "show", &C::m_isFreeLessonShow},
                                         {"map_xiaoxing_enterExp", "show", &C::m_isMapXiaoXingEnterExp},
                                         {"challenge_notice", "show", &C::m_isChallengeNotice},
                                         {"show_map_day_task_guide", "bool", &C::m_isShowDayTaskGuide, Switch::Text},
                                         {"show_appgray", "show", &C::m_isShowAppGray},
                                         {"order_pop_preview", "show", &C::orderPopPreview, Switch::TrimmedText},
                                         {"web_order_pages", "show", &C::hasWebOrderPages},
                                         {"wechat_account", "show", &C::hasWechatAccount},
                                         {"set_invita_btn", "show", &C::setInvitaBtnShow, Switch::TrimmedText}};
  LoadSwitches(userId, "QB_Switch_Column", table, complete);
}

void ConfigManager::LoadAuditConfig(const std::string& userId, Complete complete) {
  using C = ConfigManager;
  static const std::vector<Switch> table{{"resumePay_btn", "show", &C::m_btnResumePayShow},
                                         {"h5_pay_show", "show", &C::m_h5PayShow},
                                         {"force_bind", "show", &C::m_forceBindShow},
                                         {"single_order", "show", &C::m_singleOrderShow},
                                         {"AppleStoreH5Payment", "show", &C::m_AppleStoreH5PayShow},
                                         {"lottery_parent_lock", "show", &C::m_LotteryParentLockShow},
                                         {"iOS_audit", "show", &C::m_iOSAudit}};
  LoadSwitches(userId, "QB_iosAuditControl_column", table, complete);
}

void ConfigManager::LoadSwitches(const std::string& userId, const char* column, const std::vector<Switch>& table,
                                 Complete complete) {
  LoadColumn(userId, column, [=, this, &table](int, const Materials& materials) {
    for (const PageDetailResponseMaterial& material : materials) Set(table, material);
    complete(true);
  });
}

void ConfigManager::Set(const std::vector<Switch>& table, const PageDetailResponseMaterial& material) {
  const auto found = std::find_if(table.begin(), table.end(), [&](const Switch& one) { return one.Fits(material); });
  if (found == table.end()) return;
  const Value extra = jsonOf(material.extra);
  if (found->flag) this->*found->flag = isOn(extra, found->key);
  else {
    m_fontPageConfig.show = isOn(extra, "show");
    m_fontPageConfig.beforeMap = isOn(extra, "order");
  }
  if (found->flag == &ConfigManager::m_btnActivityShow) permission.Read(extra);
}

void ConfigManager::Permission::Read(const Value& extra) {
  const std::string text = asText(extra["permission"]);
  if (text == "0") value = NonMembers;
  if (text == "1") value = Members;
}

bool ConfigManager::IsBtnActivityShow() const { return m_btnActivityShow && permission.Allows(ID::usrId); }
bool ConfigManager::IsH5PayShow() const {
  return !QB::Sys->IsEditor() && hasWebOrderPages && Audited(m_h5PayShow, true);
}

// ---- web pages ----

// What a material calls each type.
static constexpr const char* h5Keys =
    "UnKnown, douyin, single_order, MainOrder, DianJuanOrder, parent_class, activity_entry, floatWindown_entry, "
    "Service, Privacy, PrivacyCenterPrivacyPolicy, PrivacyCenterServiceAgreement, PrivacyCenterChildrenPrivacy, "
    "invoice, PrivacyProtocolVersion, H5Order, DianQuanRecharge, Report, InvitaUrl";

static QEMBOH5Type h5TypeOf(const PageDetailResponseMaterial& material) {
  const int byText = indexOf(h5Keys, material.text), byDescription = indexOf(h5Keys, material.description);
  return QEMBOH5Type(std::max(byText < 0 ? byDescription : byText, 0));
}

void ConfigManager::LoadH5Config(const std::string& userId, Complete complete) {
  LoadColumn(userId, "QB_H5_Column", [=, this](int code, const Materials& materials) {
    if (code != WebConnector::Failed) m_h5Config.clear();
    AddH5Pages(materials);
    GetOrderH5Config(userId, complete);
  });
}
void ConfigManager::GetOrderH5Config(const std::string& userId, Complete complete) {
  LoadColumn(userId, "QB_order_h5_column", [=, this](int, const Materials& materials) {
    AddH5Pages(materials);
    complete(true);
  });
}
void ConfigManager::AddH5Pages(const Materials& materials) {
  for (const PageDetailResponseMaterial& material : materials) {
    QEMBOH5Config page;
    page.type = h5TypeOf(material);
    page.name = material.name;
    const Value extra = jsonOf(material.extra);
    if (extra["url"]) {
      page.url = asText(extra["url"]);
      if (page.url.find("http") == page.url.npos) page.url = WebMgr::imageUrlPrefix + page.url;
    } else page.version = asText(extra["materialVersion"]);
    m_h5Config.emplace(page.type, page);  // the first page of a type stays
  }
}
const QEMBOH5Config* ConfigManager::GetH5Config(QEMBOH5Type type) const {
  const auto page = m_h5Config.find(type);
  return page == m_h5Config.end() ? nullptr : &page->second;
}

// ---- pictures of props ----

void ConfigManager::LoadImageConfig(const std::string& userId, Complete complete) {
  LoadImages(userId, "QB_prop_photoframe", "img1", m_photoFrameConfig,
             [=, this] { LoadImages(userId, "QB_prop_head", "img0", m_headConfig, [=] { complete(true); }); });
}
void ConfigManager::LoadImages(const std::string& userId, const char* prop, const char* picture,
                               Dictionary<std::string>& to, Handler<> complete) {
  UF_ListImageByCodeRequest request;
  request.userId = userId;
  request.code = prop;
  request.imageUrlKey = picture;
  const auto take = [=, &to](const UF_ListImageByCodeResponse& reply) {
    if (reply.code != WebConnector::Failed) to.clear();
    if (!reply.code)
      for (const auto& [code, path] : reply.data.members())
        to.emplace_back(code, WebMgr::imageUrlPrefix + asText(path));
    complete();
  };
  ConfigWebMgr::GetImageListByCode(request, whileAlive(this, take));
}
static std::string find(const Dictionary<std::string>& in, const std::string& code) {
  for (const auto& [key, value] : in)
    if (key == code) return value;
  return {};
}
std::string ConfigManager::GetHeadImageUrl(const std::string& code) const { return find(m_headConfig, code); }
std::string ConfigManager::GetPhotoFrameUrl(const std::string& code) const { return find(m_photoFrameConfig, code); }
std::vector<std::string> ConfigManager::GetPhotoFrameList() const {
  std::vector<std::string> codes;
  for (const auto& frame : m_photoFrameConfig) codes.push_back(frame.first);
  return codes;
}

// ---- the season ----

void ConfigManager::LoadRankConfig(const std::string& userId, Complete complete) {
  LoadColumn(userId, "QB_MonthSeason_column", [=, this](int, const Materials& materials) {
    for (const PageDetailResponseMaterial& material : materials) ReadRank(material);
    complete(true);
  });
}
void ConfigManager::ReadRank(const PageDetailResponseMaterial& material) {  // "IsSeasonOnline=true"
  const size_t equals = material.text.find('=');
  const std::string key = material.text.substr(0, equals);
  if (key == "RuleImage") rankConfig.ruleBtnImgUrl = WebMgr::imageUrlPrefix + material.Image0Url();
  if (equals == key.npos) return;
  const std::string value = material.text.substr(equals + 1, material.text.find('=', equals + 1) - equals - 1);
  const bool isTrue = StringHelper::Lower(trimmed(value)) == "true";
  if (key == "IsSeasonOnline") rankConfig.IsSeasonOnline = isTrue;
  if (key == "IsShowAwardsList") rankConfig.IsShowAwardsList = isTrue;
  if (key == "IsCountryOnline") rankConfig.IsCountryOnline = isTrue;
  if (key == "RelationType") {
    if (value == "Address" || value == "0") rankConfig.RelationTypeValue = RelationType::Address;
    if (value == "PhoneNum" || value == "1") rankConfig.RelationTypeValue = RelationType::PhoneNum;
  }
}
void ConfigManager::GetRankConfig(const std::string& userId, Handler<const QEMBORankConfig&> complete) {
  LoadRankConfig(userId, [=, this](bool) { complete(rankConfig); });
}

void ConfigManager::LoadSeasonConfig(const std::string& userId, Complete complete) {
  UF_GetActivityProcessingRequest request;
  request.userId = userId;
  request.activityCode = "QB_MonthSeason_activity";
  const auto take = [=, this](const UF_GetActivityProcessingResponse& reply) {
    m_seasonOnline = !reply.code && reply.data;
    complete(true);
  };
  ConfigWebMgr::GetActivityProcess(request, whileAlive(this, take));
}
void ConfigManager::GetSeasonOnLine(const std::string& userId, Complete complete) {
  LoadSeasonConfig(userId, [=, this](bool) { complete(m_seasonOnline); });
}

// ---- free units ----

void ConfigManager::LoadFreeTrailConfig(const std::string& userId, Complete complete) {
  UF_GetFreeTrailConfigRequest request;
  request.userId = userId;
  request.pcode = "free_trial";
  const auto take = [=, this](const UF_GetFreeTrailConfigResponse& reply) {
    if (reply.code != WebConnector::Failed) m_freeUnitConfig.clear();
    for (const UF_GetFreeTrailConfig& entry : reply.data) {
      const QEMBOAgeGroup group = ageGroupOf(entry.code);
      if (reply.code || group < QEMBOAgeGroup::Low || group > QEMBOAgeGroup::High) continue;
      std::vector<int>& units = m_freeUnitConfig[group] = {};
      for (const std::string& piece : StringHelper::Split(entry.value, ','))
        if (int unit; readNumber(piece, unit)) units.push_back(unit);
    }
    complete(true);
  };
  ConfigWebMgr::GetFreeTrailConfig(request, whileAlive(this, take));
}
const std::vector<int>* ConfigManager::GetFreeUnitConfig(QEMBOAgeGroup ageGroup) const {
  const auto units = m_freeUnitConfig.find(ageGroup);
  return units == m_freeUnitConfig.end() ? nullptr : &units->second;
}

// ---- on demand ----

void ConfigManager::LoadVideoFreeCategory(const std::string& userId, Complete complete) {
  UF_GetFreeTrailConfigRequest request;
  request.userId = userId;
  request.pcode = "QB_Video_Free_Category";
  const auto take = [=, this](const UF_GetFreeTrailConfigResponse& reply) {
    if (!reply.code) {
      std::map<std::string, std::string> values;
      for (const UF_GetFreeTrailConfig& entry : reply.data) values.emplace(entry.code, entry.value);
      const std::string& type = values["free_type"];
      using enum QEMBOPkgFreeType;
      videoFreeConfig = {};
      videoFreeConfig.freeType = values["is_free"] == "1" ? Forever
                                 : type == "1"            ? Duration
                                 : type == "2"            ? Count
                                                          : None;
      if (videoFreeConfig.freeType == Duration) readNumber(values["free_duration"], videoFreeConfig.freeDuration);
      if (videoFreeConfig.freeType == Count) readNumber(values["free_count"], videoFreeConfig.freeCount);
    }
    complete(true);
  };
  ConfigWebMgr::GetFreeTrailConfig(request, whileAlive(this, take));
}

void ConfigManager::GetPrivateAgreement(const std::string& userId, const std::string& type,
                                        Handler<const std::string&> complete) {
  LoadColumn(userId, "QB_agreement_column", [=](int, const Materials& materials) {
    std::string agreement;
    for (const PageDetailResponseMaterial& material : materials)
      if (material.name == type) agreement = material.text;
    complete(agreement);
  });
}

void ConfigManager::GetGuaJianConfig(const std::string& userId, Handler<const QEMBOGuaJian&> complete) {
  LoadColumn(userId, "QB_pendant_column", [=, this](int, const Materials& materials) {
    qemboGuaJian.GuaJianItems.clear();
    Value control;
    for (const PageDetailResponseMaterial& material : materials)
      if (material.name == "挂件控制") control = jsonOf(material.extra);
      else AddPendant(material);
    if (control.kind() != Value::Map) return complete(qemboGuaJian);

    qemboGuaJian.Interval = 1;
    readNumber(asText(control["interval"]), qemboGuaJian.Interval);
    Permission seenBy;
    seenBy.Read(control);
    const auto show = [=, this](bool isInGroup) {
      qemboGuaJian.Show = isInGroup && isOn(control, "show") && seenBy.Allows(ID::usrId);
      complete(qemboGuaJian);
    };
    const std::string group = asText(control["whiteGroup"]);
    if (group.empty()) show(true);
    else if (checkWhite) checkWhite(ID::usrId, group, show);
    else show(false);
  });
}
void ConfigManager::AddPendant(const PageDetailResponseMaterial& material) {
  QEMBOGuaJianItem item;
  if (material.type == "viewpage") {
    item.Type = QEMBOGuaJianItemType::H5Page;
    item.H5Url = material.path;
  } else if (material.type == "activity") {
    item.Type = QEMBOGuaJianItemType::Activity;
    item.ActiveUrl = material.path;
  } else return;
  item.Name = material.name;
  item.Code = material.objectCode;
  item.Image = WebMgr::imageUrlPrefix + material.Image0Url();
  item.LogKeyword = asText(jsonOf(material.extra)["log_keyword"]);
  qemboGuaJian.GuaJianItems.push_back(item);
}

}  // namespace app
