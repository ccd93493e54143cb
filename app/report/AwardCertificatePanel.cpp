// A member's achievement comes as a certificate with the child's name, which parents may keep in the album. It opens
// with two values: the name of the award's kind and the prize's id.
#include "app/account/AccountManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/report/AwardPanel.h"
#include "app/report/PrizeArt.h"
#include "app/report/PrizeDataMgr.h"
#include "app/report/QRMgr.h"
#include "app/share/ShareTool.h"
#include "app/share/Sharing.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

// One achievement's ability and the title it earns; CreatCertificate prints the title in the
// headline and the ability in quotation marks.
struct Honour {
  const char *word, *title;
};
// The id that belongs to the first row of honours. Ids run on from it, so 33 stands for row 2, 观察力
// with the title 观察高手.
static constexpr int firstAchievement = 31;
// The order is bound twice: by the prize ids and by the server's list of medals, for ShowMedal
// uses the same index. A row put in the middle would shift both.
static constexpr Honour honours[] = {{"记忆", "记忆大师"},   {"计算", "计算能手"},   {"观察力", "观察高手"},
                                     {"数字", "数字达人"},   {"判断力", "判断能手"}, {"空间", "空间掌握"},
                                     {"推理", "推理达人"},   {"联想", "创意联想"},   {"注意力", "全神贯注"},
                                     {"反应力", "快速反应"}, {"时间", "时间管理"},   {"分析", "统筹分析"}};

// The sheet itself. What the panel shows is what is saved.
struct AwardCertificate : Component {
  Ref<Picture> qrCode, head, jiangzhuang;
  Ref<Text> neckName, title, titleName, date;
  Ref<Node> stamp;
  FIELDS(Component, qrCode, head, jiangzhuang, neckName, title, titleName, date, stamp)

  void ShowChild() {
    constexpr float font = 40, within = 720;  // the frame
    const QEMBOUserInfo& user = QB::Account->GetUserInfo();
    neckName->text = user.nickname;
    neckName->fit(font, within);
    if (const std::string url = user.headImageUrl(); !url.empty()) ImageMgr::Instance()->Show(url, head);
  }
  // Fills in what depends on the prize. Texts and stamp are set at once; the QR code and the medal
  // follow through the two handlers.
  void CreatCertificate(int prize) {
    Log::Debug("生成证书： " + std::to_string(prize));
    // Must be set before the page is asked for, since ShowMedal reads it. An id below 31 wraps to
    // a huge number: 30 gives -1, which as size_t lies beyond the table, so one comparison covers
    // both ends.
    place = size_t(prize - firstAchievement);
    const Honour& honour = honours[place < std::size(honours) ? place : 0];
    title->text = std::string("恭喜获得   “") + honour.title + "”   称号";
    titleName->text = std::string("\"") + honour.word + "\"";
    date->text = DateTime::Now().Text("%Y年%-m月%-d日");
    showPrize(*stamp, prize);
    QB::Account->GetUserInfo(ID::usrId, {this, &AwardCertificate::ShowQrCode});
    WebMgr::GetPageDetails({.code = AppConfig::AwardPageDetailsCode}, {this, &AwardCertificate::ShowMedal});
  }

 private:
  void ShowQrCode(const QEMBOUserInfo& user) {
    if (user.userId.empty() || !Sharing::phonesReachService()) return;
    const Handler<> showCaption = [caption = Ref(node("qrCaption"))] { caption->setActive(true); };
    QRMgr::Instance()->QrDownLoad(qrCode, showCaption, {}, false);
  }
  void ShowMedal(const PageDetailsResponse& reply) {
    if (reply.code || reply.data.groups.empty()) return;
    const auto& medals = reply.data.groups.front().materials;
    // A list that is too short leaves the picture as it is, and so does an id below the first
    // achievement.
    if (place < medals.size())
      ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + medals[place].Image0Url(), jiangzhuang);
  }
  size_t place = 0;  // among the achievements
};
COMPONENT(AwardCertificate)

class AwardCertificatePanel : public BasePanel {
 public:
  Ref<Node> mSaveBtn, mBackeBtn, popUp;
  Ref<AwardCertificate> certificate;
  FIELDS(BasePanel, mSaveBtn, mBackeBtn, popUp, certificate)

  void start() override {
    UIEventManager::AddOnClickHandler(mSaveBtn, {this, &AwardCertificatePanel::OnSaveClick});
    UIEventManager::AddOnClickHandler(mBackeBtn, {this, &AwardCertificatePanel::OnCloseButtonClick});
    PlatformCallBack::RequestPermissionFaildCallBack = PanelMgr::OpenPopUp;
    CloseAfter(shownFor);
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = mSaveBtn;
    certificate->ShowChild();
    const std::string* kind = args.get<std::string>(0);
    const int* id = args.get<int>(1);
    // Wrong or missing arguments leave here, before anything is given or played. The kind only has
    // to be one of the names in AwardTypeEnum, whatever its capitals; the id is not checked
    // against it.
    if (!kind || !id || indexOf(namesOf(AwardTypeEnum()), StringHelper::Lower(*kind)) < 0) return;
    certificate->CreatCertificate(*id);
    SoundMgr::Instance()->PlayBGM("BGMReview");  // it stays longer than the voice speaks
    SoundMgr::Instance()->PlayClip("SoundAwardAche");
    SoundMgr::Instance()->PlayClip("EffectMedal");
    // For a member's achievement GameRooms::showPrize opens this panel in place of AwardPanel,
    // whose AddAward would otherwise have given it.
    PrizeDataMgr::Instance()->AddAchievement(*id);
  }
  void OnResume() override {
    BasePanel::OnResume();
    // Only the name and the head are read again; going through OnEnter would add the achievement a
    // second time.
    certificate->ShowChild();
  }
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  static constexpr double shownFor = 10, afterSaving = 2, tipLasts = 1;  // seconds
  static constexpr int width = 861, height = 598;                        // of the saved picture

  void OnSaveClick() {
    ShareTool::Instance()->AwardCertificate(certificate->node(), width, height, {this, &AwardCertificatePanel::Save});
    // Runs beside the timer from start, and the earlier one closes: saving at second 3 closes at
    // about 5 instead of 10. It does not wait for Save.
    CloseAfter(afterSaving);
  }
  void Save(const std::string& path) {
    if (path.empty()) return Log::Error("imagePath null");
    Log::Debug("Save SaveImageToPhotoAlbum ");
    if (!PlatformCallBack::SaveImageToPhotoAlbum(path)) return;
    setText(popUp->child("message"), "已保存到 " + PlatformCallBack::AlbumFolder());
    popUp->setActive(true);
    SoundMgr::Instance()->Tell("已保存到相册");
    after(tipLasts, [this] { popUp->setActive(false); });
  }
  Routine CloseAfter(double wait) {
    co_await seconds(wait);
    while (!inThisPanel) co_await nextFrame();  // a message over it is read first
    OnCloseButtonClick();
  }
};
COMPONENT(AwardCertificatePanel)

}  // namespace app
