// The host: what the device does for the app beyond its own window. On a desktop a simulated Android host answers; its
// album, its shared files and its payments stay on this machine. Everything the app asks of a host goes through here.
#pragma once
#include "app/account/HostPay.h"
#include "app/data/Info.h"
#include "app/net/records/Accounts.h"
#include "engine/handler.h"

namespace app {

struct DeviceInfo {
  std::string brand, manufacturer, model, versionCode, versionName, macId;
};

struct PlatformCallBack : HostPay {
  static DeviceInfo GetDeviceInfo();
  static inline std::string entry;  // what the app was opened with from outside; empty: as usual
  static const std::string& GetEntry() { return entry; }
  static void Toast(const std::string& text);
  static inline std::string lastMessage;            // by telephone; a desktop finds it in a file of the service
  static void GotoSettings();                       // on iOS: the app's page in the system settings
  static void InstallAPK(const std::string& path);  // a newer app that was downloaded
  // The voice platform hears on its own channel what was used.
  static void ZuvireLog(const std::string& type, const std::string& resourceId, const std::string& resourceType,
                        const std::string& unlockType, const std::string& userType);

  // ---- logins: gives the user's id there, empty when it was refused ----
  static void Login(BindType type, Handler<const std::string&> complete);
  static inline Handler<const XiaoMiResponse&> XiaoMiLoginCallback;
  static void XiaoMiLogin(bool isAuto);
  static std::string GetZuvireUserInfo();  // a ZuvireUserInfoResponse; on a desktop the preference "zuvireUserInfo"

  // ---- web pages, in the system's browser ----
  static bool ShowWebUrl(const std::string& webUrl);  // false: that is no address of a page, or there is no browser
  static void CloseWebView();
  static inline Handler<> CloseWebViewCallBack;   // of the page that has opened it
  static inline Signal<> WebViewClosed{nullptr};  // for anybody else
  static inline Handler<> OnWebStartLoad;
  static bool OpenInBrowser(const std::string& webUrl);
  static inline bool (*webView)(const std::string& webUrl) = OpenInBrowser;
  // A host with a web view of its own passes messages between a page and the app: see H5Hub. A browser has none.
  static inline Handler<const std::string&> H5MessageCallBack, SendToH5;

  // ---- sharing and pictures ----
  static std::string SharedFolder();  // shared things end up here
  static std::string AlbumFolder();
  static bool IsWechatInstalled();  // a desktop has none, unless the preference "hostHasWechat" makes believe
  // False: the messenger did not take it. Otherwise the app gets the focus again when the user is back.
  static bool ShareToWX(int type, const std::string& path);  // 0: a friend, 1: moments
  static bool ShareWebpageToWX(int type, const std::string& webpageUrl, const std::string& title,
                               const std::string& description, const std::string& imgPath);
  static void OpenApplet(const std::string& userName, int miniprogramType, const std::string& path);
  static std::string ArticleInApplet(const std::string& sourceCode, int article);  // the path of one for parents
  static bool SaveImageToPhotoAlbum(const std::string& path);  // false: it is not there, and the user was told why
  static inline Handler<const std::string& /*file*/> PicCallBack;
  static void CreateSelectImageDialog();  // gives the album's newest picture

  // ---- permissions: {"android.permission.CAMERA": 0}, 0 is granted, -1 is not ----
  static void GetPermissionStatus(Handler<const std::string&> complete);
  static void DoPermissionChange(const std::string& permission, int status);
  static inline Handler<const std::string&> RequestPermissionFaildCallBack;

  // ---- the screen, the clipboard and the app's store ----
  enum class Orientation { LandscapeLeft, Portrait };
  static inline Orientation orientation = Orientation::LandscapeLeft;  // asked for last; a desktop's window stays
  static void SetOrientation(Orientation wanted) { orientation = wanted; }
  static void CopyToClipboard(const std::string& text);
  static void goodlessScore();                           // on iOS: the store asks for a rating
  static inline Handler<const std::string&> HasRestore;  // "true": the store knows of an earlier purchase
  static void IOSHasRestore();                           // on iOS: asks the store

  // ---- volume of the device ----
  static int GetPhoneVolume();                // percent
  static void SetPhoneVolume(float volume);   // 0 to 1
  static inline Handler<int> OnVolumeChange;  // percent
};

}  // namespace app
