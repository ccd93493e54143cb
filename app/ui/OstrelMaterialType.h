// What a material of a content column is, as the server writes it.
#pragma once

namespace app {

struct OstrelMaterialType {
  static constexpr const char *ContentList = "contentlist", *Content = "content", *Column = "column",
                              *Contentpkg = "contentpkg", *Album = "album", *Activity = "activity",
                              *Viewpage = "viewpage", *Evpage = "evpage", *ImageText = "imagetext";
};

}  // namespace app
