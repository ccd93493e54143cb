// What the operators of the app switch and set from the server, in content columns. Start-up calls Initialize once;
// afterwards the questions are answered from what was loaded, or as if nothing had been set.
#pragma once
#include <map>

#include "app/core/GameEntry.h"
#include "app/data/Info.h"
#include "app/net/records/Columns.h"

namespace app {

struct QEMBOFontPageConfig : Record {  // the front page
  bool show = false, beforeMap = false;
  FIELDS(Record, show, beforeMap)
};

NAMED_ENUM(QEMBOH5Type, UnKnown, DouYin, SingleOrder, MainOrder, DianJuanOrder, ParentClass, ActivityEntry,
           FloatWindown, Service, Privacy, PrivacyCenterPrivacyPolicy, PrivacyCenterServiceAgreement,
           PrivacyCenterChildrenPrivacy, Invoice, PrivacyProtocolVersion, H5Order, DianQuanRecharge, ReportUrl,
           InvitaUrl)
struct QEMBOH5Config : Record {
  QEMBOH5Type type = QEMBOH5Type::UnKnown;
  std::string name, url, version;
  FIELDS(Record, type, name, url, version)
};

NAMED_ENUM(RelationType, Address, PhoneNum)
struct QEMBORankConfig : Record {  // the season's ranking
  bool IsSeasonOnline = true, IsShowAwardsList = true;
  RelationType RelationTypeValue = RelationType::Address;
  bool IsCountryOnline = true;
  std::string ruleBtnImgUrl;
  FIELDS(Record, IsSeasonOnline, IsShowAwardsList, RelationTypeValue, IsCountryOnline, ruleBtnImgUrl)
};

NAMED_ENUM(QEMBOGuaJianItemType, Null, H5Page, Album, Activity, Content, ContentList, Panel)
struct QEMBOGuaJianItem : Record {
  QEMBOGuaJianItemType Type = QEMBOGuaJianItemType::Null;
  std::string Name, Image, H5Url, ActiveUrl, Code, Id, LogKeyword;
  FIELDS(Record, Type, Name, Image, H5Url, ActiveUrl, Code, Id, LogKeyword)
};
struct QEMBOGuaJian {  // the pendant of the lesson map
  bool Show = false;
  int Interval = 1;  // seconds a picture
  std::vector<QEMBOGuaJianItem> GuaJianItems;
};

enum class QEMBOPkgFreeType { None, Forever, Count, Duration, Unknown };
struct QEMBOExtraLessonDetail {  // a lesson to watch, and how much of it is free
  std::string name, image, code, contentUrl;
  QEMBOPkgFreeType freeType = QEMBOPkgFreeType::None;
  int freeCount = 0, freeDuration = 0;  // times, seconds
  bool offline = false;
};

class ConfigManager : public VexoManager {
 public:
  using Complete = Handler<bool>;

  // Loads everything, step by step. A step that fails leaves its part as it was; `complete` always gets true.
  void Initialize(const std::string& userId, Complete complete);

  const QEMBOFontPageConfig& GetFontPageConfig() const { return m_fontPageConfig; }
  bool IsBtnActivityShow() const;  // for this user
  bool IsBtnFontPageOrderShow() const { return m_btnFontPageOrderShow; }
  bool IsBtnDouYinShow() const { return m_btnDouYinShow; }
  bool IsVedioAutoPlay() const { return m_vedioAutoPlay; }
  bool IsVedioAutoNext() const { return m_vedioAutoNext; }
  bool IsFreeLessonShow() const { return m_isFreeLessonShow; }
  bool IsMapXiaoXingEnterExp() const { return m_isMapXiaoXingEnterExp; }
  bool IsShowMapDayTaskGuide() const { return m_isShowDayTaskGuide; }
  bool IsChallengeNotice() const { return m_isChallengeNotice; }
  bool IsShowAppGray() const { return m_isShowAppGray; }
  bool IsSetInvitaBtnShow() const { return setInvitaBtnShow; }
  bool IsShowOrderPopPreviewBtn() const { return orderPopPreview; }
  bool HasWechatAccount() const { return hasWechatAccount; }  // false: parents follow a page of the service

  // Only Apple's channel has these from the server; elsewhere they are fixed.
  bool IsBtnResumePayShow() const { return Audited(m_btnResumePayShow, false); }
  bool IsH5PayShow() const;
  bool IsForceBindShow() const { return Audited(m_forceBindShow, true); }
  bool IsSingleOrderShow() const { return Audited(m_singleOrderShow, true); }
  bool IsAppleStoreH5PayShow() const { return Audited(m_AppleStoreH5PayShow, true); }
  bool IsLotteryParentLockShow() const { return Audited(m_LotteryParentLockShow, false); }
  bool IsAudit() const { return Audited(m_iOSAudit, false); }  // a store is examining the app

  void LoadH5Config(const std::string& userId, Complete complete = {});
  void GetOrderH5Config(const std::string& userId, Complete complete = {});
  const QEMBOH5Config* GetH5Config(QEMBOH5Type type) const;  // null when there is none

  std::string GetHeadImageUrl(const std::string& code) const;  // empty when it is not known, as below
  std::string GetPhotoFrameUrl(const std::string& code) const;
  std::vector<std::string> GetPhotoFrameList() const;

  bool IsSeasonOnLine() const { return m_seasonOnline; }
  void GetSeasonOnLine(const std::string& userId, Complete complete);
  const QEMBORankConfig& GetRankConfig() const { return rankConfig; }
  void GetRankConfig(const std::string& userId, Handler<const QEMBORankConfig&> complete);

  const std::vector<int>* GetFreeUnitConfig(QEMBOAgeGroup ageGroup) const;  // null when there is none
  void LoadFreeTrailConfig(const std::string& userId, Complete complete);   // asks for them anew

  void LoadVideoFreeCategory(const std::string& userId, Complete complete = {});  // what is free of all videos
  const QEMBOExtraLessonDetail& GetVideoFreeCategory() const { return videoFreeConfig; }

  // "隐私协议", "服务协议" or "儿童隐私保护指引"; empty when it could not be had.
  void GetPrivateAgreement(const std::string& userId, const std::string& type, Handler<const std::string&> complete);
  void GetGuaJianConfig(const std::string& userId, Handler<const QEMBOGuaJian&> complete);

  // Answered by the accounts.
  static inline bool (*isMember)(const std::string& userId) = [](const std::string&) { return false; };
  static inline Handler<const std::string& /*userId*/, const std::string& /*group*/, Handler<bool>> checkWhite;

 private:
  using Materials = std::vector<PageDetailResponseMaterial>;
  struct Switch;
  struct Permission {
    enum { Everybody, NonMembers, Members } value = Everybody;
    void Read(const Value& extra);
    bool Allows(const std::string& userId) const { return !value || isMember(userId) == (value == Members); }
  };
  Routine LoadAll(std::string userId, Complete complete);
  void LoadSwitchConfig(const std::string& userId, Complete complete);
  void LoadAuditConfig(const std::string& userId, Complete complete);
  void LoadImageConfig(const std::string& userId, Complete complete);
  void LoadRankConfig(const std::string& userId, Complete complete);
  void LoadSeasonConfig(const std::string& userId, Complete complete);

  // `code` is that of the reply; the materials are those meant for this build.
  void LoadColumn(const std::string& userId, const char* column, Handler<int /*code*/, const Materials&> complete);
  void LoadImages(const std::string& userId, const char* prop, const char* picture, Dictionary<std::string>& to,
                  Handler<> complete);
  void LoadSwitches(const std::string& userId, const char* column, const std::vector<Switch>& table, Complete complete);
  void Set(const std::vector<Switch>& table, const PageDetailResponseMaterial& material);
  void AddH5Pages(const Materials& materials);
  void ReadRank(const PageDetailResponseMaterial& material);
  void AddPendant(const PageDetailResponseMaterial& material);
  bool IsApple() const;
  bool Audited(bool loaded, bool fixed) const { return IsApple() ? loaded : fixed; }

  QEMBOFontPageConfig m_fontPageConfig;
  Permission permission;  // of the activity button
  bool m_btnActivityShow = false, m_btnFontPageOrderShow = false, m_btnDouYinShow = false, m_vedioAutoPlay = false,
       m_vedioAutoNext = false, m_isFreeLessonShow = true, m_isMapXiaoXingEnterExp = false, m_isChallengeNotice = false,
       m_isShowDayTaskGuide = true, m_isShowAppGray = false, orderPopPreview = true, setInvitaBtnShow = true;
  bool hasWebOrderPages = true;  // false: the app's own order pages, on every channel
  bool hasWechatAccount = true;
  bool m_btnResumePayShow = false, m_h5PayShow = false, m_forceBindShow = false, m_singleOrderShow = false,
       m_AppleStoreH5PayShow = false, m_LotteryParentLockShow = false, m_iOSAudit = false;
  std::map<QEMBOH5Type, QEMBOH5Config> m_h5Config;
  Dictionary<std::string> m_photoFrameConfig, m_headConfig;  // addresses of pictures by prop
  bool m_seasonOnline = false;
  QEMBORankConfig rankConfig;
  std::map<QEMBOAgeGroup, std::vector<int>> m_freeUnitConfig;
  QEMBOExtraLessonDetail videoFreeConfig;
  QEMBOGuaJian qemboGuaJian;
};

}  // namespace app
