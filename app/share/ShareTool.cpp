/*
 * Builds scenes under an invisible node and saves them as picture files. Layout finds or makes a
 * scene by name, others fill it, and Capture saves it, destroys it and reports the path.
 * ComposeShareImage does all of this for a poster, and web pages can ask for one through H5Hub.
 */
#include "app/share/ShareTool.h"

#include "app/account/AppManager.h"
#include "app/account/H5Hub.h"
#include "app/core/Announce.h"
#include "app/core/AppPart.h"
#include "app/core/DrawnPicture.h"
#include "app/core/ImageMgr.h"
#include "app/net/ID.h"
#include "app/res/ResourcesMgr.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

APP_PART(ShareTool)

void ShareTool::wake() {
  SingletonMono::wake();
  layouts = node().add("ShareLayouts");
  layouts->alpha = 0;
  layouts->touchable = false;
}

Node& ShareTool::Layout(const std::string& name) {
  // A scene that has been destroyed may still be among the children, so it is passed over and a
  // fresh one is made.
  for (Node* layout : layouts->children())
    if (layout->name() == name && !layout->ended()) return *layout;
  const std::shared_ptr<Bundle> bundle = ResourcesMgr::Load("UIPanel/" + name);
  return bundle ? layouts->add(bundle->make()) : layouts->add(name);  // an empty one cannot be saved
}

void ShareTool::SignShareStartCapture(int width, int height, Saved complete) {
  Capture(Layout("SignShareImage"), width, height, complete);
}
void ShareTool::StartCapture(int width, int height, Saved complete) {
  Capture(Layout("SharePanel"), width, height, complete);
}
void ShareTool::AwardCertificate(Ref<Node> sheet, int width, int height, Saved complete) {
  // This goes round Capture because the sheet belongs to the caller and must not be destroyed
  // here.
  CaptureAndSave(sheet, width, height, complete);
}

// A picture that does not come leaves its place as the scene has it.
void ShareTool::ComposeShareImage(const std::string& bgUrl, const std::string& code, const std::string& qrCode,
                                  Saved complete) {
  constexpr int width = 720, height = 1280;
  const Ref<Node> poster = Layout("SharePoster");
  setText(poster->child("code"), code);
  // Calls then in every case, also for an empty address or a failed load, so the chain always
  // reaches capture.
  const auto load = [poster](const std::string& url, const char* into, Handler<> then) {
    if (url.empty() || !poster) return then();
    ImageMgr::Instance()->Show(url, poster->child(into).get<Picture>(), 0, [then](bool) { then(); });
  };
  const Handler<> capture = [=] {
    if (poster) Instance()->Capture(*poster, width, height, complete);
    else complete({});
  };
  // The steps run one after another, QR code, background, capture, so that neither picture is
  // still loading when the poster is saved.
  QB::App->CreateQRImage(ID::usrId, qrCode, [=](const std::string& qrUrl) {
    load(qrUrl, "qrImage", [=] { load(bgUrl, "bg", capture); });
  });
}

void ShareTool::Capture(Node& layout, int width, int height, Saved complete) {
  CaptureAndSave(layout, width, height, [complete, used = Ref(layout)](const std::string& path) {
    if (used) used->destroy();  // its pictures are large
    complete(path);
  });
}
// The Ref is taken by value because the routine outlives the call, and the scene may end during
// the wait. A missing scene, folder or file gives an empty path.
Routine ShareTool::CaptureAndSave(Ref<Node> layout, int width, int height, Saved complete) {
  const std::string path = DrawnPicture::NewPath(DrawnPicture::shared);
  co_await endOfFrame();
  const bool isSaved = layout && Files::makeFolder(Files::dataPath()) && Screen::save(*layout, width, height, path);
  complete(isSaved ? path : std::string());
}

ANNOUNCE(posterForWebPages) {
  H5Hub::On("composeShareImage", [](const Value& data, H5Hub::Answer answer) {
    ShareTool::Instance()->ComposeShareImage(data["bgUrl"].text(), data["code"].text(), data["qrCode"].text(),
                                             [answer](const std::string& path) { answer(path); });
  });
}

}  // namespace app
