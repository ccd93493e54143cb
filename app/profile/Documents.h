// The three documents that parents agree to.
#pragma once
#include <string>

#include "app/data/ConfigManager.h"
#include "app/ui/UIPanelType.h"

namespace app {

struct Document {
  QEMBOH5Type page;  // the operators' web page
  UIPanelType text;  // the panel that shows its plain text

  void OpenText() const;
  // Without such a page the plain text opens: nobody is asked to agree to what cannot be read.
  void OpenPage(bool isPortrait) const;
};

inline constexpr Document serviceAgreement{QEMBOH5Type::PrivacyCenterServiceAgreement, UIPanelType::ServiceTip},
    privacyPolicy{QEMBOH5Type::PrivacyCenterPrivacyPolicy, UIPanelType::PrivateTip},
    childrenPrivacy{QEMBOH5Type::PrivacyCenterChildrenPrivacy, UIPanelType::ChildPrivateTip};

void openPortraitPage(const std::string& url, QEMBOH5Type type);

}  // namespace app
