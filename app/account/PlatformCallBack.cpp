/*
 * Plays the part of the telephone's system on a desktop: toasts, login questions, web pages,
 * sharing, album, permissions, clipboard and volume. Much of the host's state lives in
 * Preferences, and the shared folder and the album are plain folders under the data path. Results
 * go back through handlers or through callbacks such as PicCallBack and OnVolumeChange, as they
 * would from a real host. Where the app would return from another program, Screen::focused() is
 * called instead.
 */
#include "app/account/PlatformCallBack.h"

#include <SDL_clipboard.h>
#include <SDL_error.h>
#include <spawn.h>
#include <sys/utsname.h>

#include <filesystem>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PickedPhoto.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/Loom.h"
#include "app/core/NoNetworkPanel.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIManager.h"
#include "engine/bundle.h"
#include "engine/files.h"
#include "engine/screen.h"
#include "engine/sound.h"

// Declared outside the namespace because it is the C library's variable; OpenInBrowser hands it to
// the new process.
extern char** environ;

namespace app {

DeviceInfo PlatformCallBack::GetDeviceInfo() {
  utsname machine{};
  uname(&machine);
  DeviceInfo info{machine.sysname, machine.sysname, machine.machine, {}, machine.release, {}};
  // Keeps the leading number only: "6.8.0" becomes "6", and a text that doesn't start with a
  // number becomes "0".
  info.versionCode = std::to_string(atoi(info.versionName.c_str()));
  // The handler writes into a local variable by reference, so the device id has to be answered
  // before this method returns.
  QB::Account->GetDeviceId([&](const std::string& id) { info.macId = id; });
  return info;
}

// ---- windows of the host ----

struct HostToast : Component {  // goes by itself
  void start() override {
    after(2.5, [this] { node().destroy(); });
  }
  void Show(const std::string& text) {
    constexpr float room = 90;  // a long path is written smaller
    Text& message = node("message").get<Text>();
    // The text must be set before its extent is measured. A message 180 high is scaled by 90 / 180
    // = 0.5, while one below 90 keeps its size.
    message.text = text;
    message.node().scale = Vec{1, 1, 1} * std::min(1.f, room / message.extent().y);
  }
};
COMPONENT(HostToast)

void PlatformCallBack::Toast(const std::string& text) {
  // Without the bundle no toast appears, and its text goes to the error log together with the
  // reason.
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(PathConfig::builtin + "/UIPanel/HostToast.ab", error);
  if (!bundle) return Log::Error("no toast \"" + text + "\": " + error);
  Node& layer = UIManager::Instance()->TopLayer();
  for (Node* shown : layer.children())
    if (shown->has<HostToast>()) shown->destroy();  // one at a time
  Node& toast = layer.add(bundle->make());
  toast.touchable = false;  // what lies under it can still be pressed
  toast.get<HostToast>().Show(text);
  if (SoundMgr::Instance()->ContainClip(text)) SoundMgr::Instance()->Tell(text);  // the others are for parents
}

void PlatformCallBack::GotoSettings() {
  // On other systems nothing happens at all.
  if (QB::Sys->IsIOS()) Toast("系统设置已打开（本机模拟）");
}
void PlatformCallBack::InstallAPK(const std::string& path) {
  Log::Info("InstallAPK " + path);
  Toast("新版本已下载");
}
void PlatformCallBack::ZuvireLog(const std::string& type, const std::string& resourceId,
                                 const std::string& resourceType, const std::string& unlockType,
                                 const std::string& userType) {
  if (!isChannel(ChannelEnum::zuvire_mobile)) return;
  Log::Info("updateLog " + type + " " + resourceId + " " + resourceType + " " + unlockType + " " + userType);
}

// Puts a yes-or-no question to the parent in the common pop-up window and passes the choice to
// answer.
static void ask(const std::string& question, const std::string& yes, Handler<bool> answer) {
  PopWindowPanel::ToDoData window;
  window.text = question;
  window.confirmBtnText = yes;
  window.cancelBtnText = "取消";
  window.btnHandler = [=] {
    // The window is closed before the answer is given, since the answer may open a panel of its
    // own, which this pop would otherwise take away.
    UIManager::Instance()->PopPanel(true);
    answer(true);
  };
  window.cancelHandler = [=] { answer(false); };
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {window});
}

// ---- logins ----

void PlatformCallBack::Login(BindType type, Handler<const std::string&> complete) {
  const std::string platform = type == BindType::WX ? "微信" : nameOf(type);
  // A refusal completes with an empty id. Consent gives the platform's name joined to the device
  // id, so the same device gets the same account at each login.
  ask("允许用" + platform + "账号登录吗？\n（本机模拟，不会连接" + platform + "）", "允许", [=](bool allowed) {
    if (!allowed) return complete({});
    QB::Account->GetDeviceId([=](const std::string& device) { complete(nameOf(type) + "_" + device); });
  });
}
void PlatformCallBack::XiaoMiLogin(bool) {
  Login(BindType::XiaoMi, [](const std::string& id) {
    XiaoMiResponse user;
    // The shift clears the top bit, so the hash fits a signed number without turning negative.
    // Zero is used for a refused login.
    user.uid = id.empty() ? 0 : int64_t(std::hash<std::string>()(id) >> 1);
    XiaoMiLoginCallback(user);
  });
}

std::string PlatformCallBack::GetZuvireUserInfo() { return Preferences::text("zuvireUserInfo"); }

// ---- web pages ----

bool PlatformCallBack::ShowWebUrl(const std::string& webUrl) {
  // Other schemes, and addresses without one, are refused before a web view is tried.
  if (!webUrl.starts_with("https://") && !webUrl.starts_with("http://")) {
    Log::Error("not opened, since it is no web page: " + webUrl);
    return false;
  }
  // OnWebStartLoad is announced only when the view has really opened.
  if (!webView(webUrl)) return false;
  OnWebStartLoad();
  return true;
}
void PlatformCallBack::CloseWebView() {
  CloseWebViewCallBack();
  WebViewClosed();
}
// Starts xdg-open directly, without a shell, so characters such as & in the address need no
// quoting. True means that the program was started, not that the page appeared.
bool PlatformCallBack::OpenInBrowser(const std::string& webUrl) {
  char name[] = "xdg-open";
  std::string address = webUrl;
  // The argument list wants writable texts and a null at its end, hence the local array and the
  // copy of the address.
  char* const words[] = {name, address.data(), nullptr};
  pid_t browser;
  return posix_spawnp(&browser, name, nullptr, nullptr, words, environ) == 0;
}

// ---- sharing and pictures ----

std::string PlatformCallBack::SharedFolder() { return Files::dataPath() + "/shared"; }
std::string PlatformCallBack::AlbumFolder() { return Files::dataPath() + "/album"; }

// Copies under the file's own name without its folders. If the file can't be read, nothing is
// written.
static bool copyTo(const std::string& folder, const std::string& path) {
  std::string content;
  return Files::read(path, content) &&
         Files::write(folder + "/" + std::filesystem::path(path).filename().string(), content);
}
static bool visitMessenger(bool hasTakenIt) {
  constexpr double away = 1;  // seconds
  // After a moment the app is told that it has the focus again, as when a user returns from the
  // messenger. A failed share never left the app, so this is skipped.
  if (hasTakenIt) Loom::QueueOnMainThread([] { Screen::focused(); }, away);
  PlatformCallBack::Toast(hasTakenIt ? "已分享" : "分享失败");
  return hasTakenIt;
}
bool PlatformCallBack::IsWechatInstalled() { return Preferences::truth("hostHasWechat"); }
bool PlatformCallBack::ShareToWX(int, const std::string& path) { return visitMessenger(copyTo(SharedFolder(), path)); }
bool PlatformCallBack::ShareWebpageToWX(int, const std::string& webpageUrl, const std::string& title,
                                        const std::string& description, const std::string&) {
  // The time stamp serves as the name, and title, description and address each get a line of their
  // own.
  const std::string name = SharedFolder() + "/" + std::to_string(DateTimeTool::GetTimeStamp()) + ".txt";
  return visitMessenger(Files::write(name, title + "\n" + description + "\n" + webpageUrl + "\n"));
}
void PlatformCallBack::OpenApplet(const std::string&, int, const std::string&) { Toast("请在手机上打开微信小程序"); }
// Builds the applet's page path, with user, source, membership, platform and article number in its
// query.
std::string PlatformCallBack::ArticleInApplet(const std::string& sourceCode, int article) {
  const std::string platform = QB::Sys->IsIOS() ? "ios" : QB::Sys->IsAndroid() ? "android" : "pc";
  return "pages/article/index?userId=" + ID::usrId + "&sourceCode=" + sourceCode +
         "&sourceType=column&orderType=" + nameOf(membership().MaxOrderType()) + "&platform=" + platform +
         "&ip=" + WebTool::Ip + "&apkVersion=" + GlobalConfig::Instance()->VersionCode() +
         "&articleIndex=" + std::to_string(article);
}

static bool isGranted(const std::string& permission) {
  // Zero means granted, and it is also the default, so a permission counts as granted until
  // DoPermissionChange stores something else.
  return Preferences::integer("permission." + permission, 0) == 0;
}
static const std::string storage = "android.permission.WRITE_EXTERNAL_STORAGE";
bool PlatformCallBack::SaveImageToPhotoAlbum(const std::string& path) {
  // A missing permission is reported through its own callback, a failed copy by a toast. Only a
  // file really written gives true.
  if (!isGranted(storage)) {
    RequestPermissionFaildCallBack("没有使用相册的权限，请在设置中允许后再保存。");
    return false;
  }
  const bool isSaved = copyTo(AlbumFolder(), path);
  if (!isSaved) Toast("保存失败");
  return isSaved;
}
// Instead of showing a picker, takes the file in the album folder that was changed last.
void PlatformCallBack::CreateSelectImageDialog() {
  namespace fs = std::filesystem;
  fs::path newest;
  for (const std::string& name : Files::list(AlbumFolder())) {
    const fs::path file = AlbumFolder() + "/" + name;
    if (newest.empty() || fs::last_write_time(file) > fs::last_write_time(newest)) newest = file;
  }
  if (!newest.empty()) {
    const std::string picked = Files::dataPath() + "/picked.png";
    std::string photo;
    Files::read(newest.string(), photo);
    // The callback gets a file holding the upright square, not the photo itself. If the newest
    // file is no picture, the content written here is empty.
    Files::write(picked, PickedPhoto::From(photo));
    PicCallBack(picked);
    // The file is gone as soon as PicCallBack returns, so whoever receives the path must read it
    // during the call.
    Files::remove(picked);
    return;
  }
  // The folder is created first, so that the path named in the message exists when the parent
  // looks for it.
  fs::create_directories(AlbumFolder());
  PanelMgr::OpenPopUp("相册里还没有照片。把照片放进这个文件夹，再选一次：\n" + fs::absolute(AlbumFolder()).string());
}

// Answers with a JSON map from permission to 0 or -1. Any stored value other than zero is reported
// as -1.
void PlatformCallBack::GetPermissionStatus(Handler<const std::string&> complete) {
  Value all = Value::map();
  for (const std::string& permission :
       {std::string("android.permission.RECORD_AUDIO"), storage})  // a desktop takes no photographs
    all.add(permission, isGranted(permission) ? 0 : -1);
  complete(toJson(all));
}
void PlatformCallBack::DoPermissionChange(const std::string& permission, int status) {
  Preferences::set("permission." + permission, status);
  Screen::focused();  // as when the parent comes back from the system's settings
}

// ---- the clipboard and the app's store ----

void PlatformCallBack::CopyToClipboard(const std::string& text) {
  // SDL answers 0 on success, and the reason for a failure has to be asked for separately.
  if (SDL_SetClipboardText(text.c_str()) != 0) Log::Error(std::string("not copied: ") + SDL_GetError());
}
void PlatformCallBack::goodlessScore() {
  if (QB::Sys->IsIOS()) Toast("应用商店的评分已打开（本机模拟）");
}
void PlatformCallBack::IOSHasRestore() {
  if (QB::Sys->IsIOS()) HasRestore("false");  // the simulated store has sold nothing
}

// ---- volume ----

int PlatformCallBack::GetPhoneVolume() { return Preferences::integer("hostVolume", 100); }
void PlatformCallBack::SetPhoneVolume(float volume) {
  // Sets all three groups alike, since a telephone has a single volume.
  for (const Sound::Group group : {Sound::Effect, Sound::Music, Sound::Voice}) Sound::groupVolume(group, volume);
  // Stored as a whole percentage, rounded by the added half: 0.456 becomes 46. The listeners below
  // are told this stored number, not the fraction passed in.
  Preferences::set("hostVolume", int(volume * 100 + 0.5f));
  OnVolumeChange(GetPhoneVolume());
}

// Fills in functions that the core modules call, so they reach the host through these variables.
// Quitting leaves only a line in the log here.
ANNOUNCE(hooks) {
  GameApplication::quitHost = Handler<>([] { Log::Info("exitApk"); });
  NoNetworkPanel::gotoSettings = PlatformCallBack::GotoSettings;
}

}  // namespace app
