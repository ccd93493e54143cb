// Pictures to share are drawn off the screen, each in its own size, and written as PNG files into the app's folder.
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class ShareTool : public SingletonMono<ShareTool> {
 public:
  using Saved = Handler<const std::string& /*path; empty: it could not be written*/>;

  // The scene of that name, where nobody sees it. It stays until it has been captured.
  Node& Layout(const std::string& name);

  void SignShareStartCapture(int width, int height, Saved complete);
  void AwardCertificate(Ref<Node> sheet, int width, int height, Saved complete);
  void ComposeShareImage(const std::string& bgUrl, const std::string& code, const std::string& qrCode, Saved complete);

  void wake() override;

  // ---- for others: nothing in the app calls these ----
  void StartCapture(int width, int height, Saved complete);

 private:
  void Capture(Node& layout, int width, int height, Saved complete);
  Routine CaptureAndSave(Ref<Node> layout, int width, int height, Saved complete);

  Ref<Node> layouts;
};

}  // namespace app
