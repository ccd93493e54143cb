/*
 * Picks one group of a content column by channel, then the group's materials by a selection text
 * for the running version: "-1" takes all, anything else is read as a list of positions.
 */
#include "app/net/QEMBOParseHelper.h"

#include "app/core/DataTool.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"

namespace app {

PageDetailResponseGroup QEMBOParseHelper::ParseTargetGroup(const PageDetailResponseData& data) {
  // The channel name is the outer loop, so a match on this build's own channel wins over
  // mobile_qembo wherever the two stand.
  for (const std::string& channel : {GlobalConfig::Instance()->channelStr(), nameOf(ChannelEnum::mobile_qembo)})
    for (auto group = data.groups.rbegin(); group != data.groups.rend(); ++group)  // the last of several counts
      if (group->description == channel) return *group;
  return ParseTargetGroupQB(data);
}

PageDetailResponseGroup QEMBOParseHelper::ParseTargetGroupQB(const PageDetailResponseData& data) {
  return data.groups.empty() ? PageDetailResponseGroup() : data.groups.front();
}

std::vector<PageDetailResponseMaterial> QEMBOParseHelper::ParseMaterials(const PageDetailResponseGroup& group) {
  const std::string selection = DataTool::GetExtraValueOfCurrentVersion(group.extra);
  if (selection == "-1") return group.materials;
  std::vector<PageDetailResponseMaterial> enabled;
  for (const std::string& piece : StringHelper::Split(selection, ',')) {  // positions, counted from 1
    char* end = nullptr;
    const long position = strtol(piece.c_str(), &end, 10);
    const bool isNumber =
        end != piece.c_str() && piece.find_first_not_of(' ', size_t(end - piece.c_str())) == piece.npos;
    // With three materials, "0,2,2,4" gives the second one twice: 0 and 4 are out of range, and
    // duplicates stay.
    if (isNumber && position >= 1 && position <= long(group.materials.size()))
      enabled.push_back(group.materials[size_t(position - 1)]);
  }
  return enabled;
}

}  // namespace app
