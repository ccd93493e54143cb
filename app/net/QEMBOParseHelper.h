// One content column serves every channel and every version of the app. These pick what is meant for this build:
//
//   for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply.data)) …
#pragma once
#include "app/net/records/Columns.h"

namespace app {

struct QEMBOParseHelper {
  // The channel's group, else that of the main channel, else the first; an empty one when there is none.
  static PageDetailResponseGroup ParseTargetGroup(const PageDetailResponseData& data);
  // Those enabled for the running version, in the order that the group's version table gives.
  static std::vector<PageDetailResponseMaterial> ParseMaterials(const PageDetailResponseGroup& group);
  static std::vector<PageDetailResponseMaterial> MaterialsOf(const PageDetailResponseData& data) {
    return ParseMaterials(ParseTargetGroup(data));
  }
  static std::vector<PageDetailResponseMaterial> MaterialsOf(const PageDetailsResponse& reply) {  // none when it failed
    if (reply.code) return {};
    return MaterialsOf(reply.data);
  }

  // For columns that are the same everywhere: the first group, and all its materials.
  static PageDetailResponseGroup ParseTargetGroupQB(const PageDetailResponseData& data);

  // ---- for others: nothing in the app calls these ----
  static const std::vector<PageDetailResponseMaterial>& ParseMaterialsQB(const PageDetailResponseGroup& group) {
    return group.materials;
  }
};

}  // namespace app
