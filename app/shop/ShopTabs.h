// The shop's tabs of courses, memberships and toys. Their scenes are in shopTabs.lua.
#pragma once
#include "app/shop/ShopManager.h"

namespace app {

// Two rows that scroll sideways: the banners, then the courses.
class CoursePanel : public Component {
 public:
  Ref<Node> courseItemPrefab, bannerItemPrefab, courseParent;
  FIELDS(Component, courseItemPrefab, bannerItemPrefab, courseParent)
  OPERATIONS(Component, OnResume)

  void Init(Handler<const QEMBOShopLessonData&> loadComplete) { m_loadComplete = loadComplete; }
  void OnResume() { ShowUI(); }
  void shown() override { ShowUI(); }

  // The upper left corners of the tiles.
  static constexpr float bannerWidth = 484, courseWidth = 242, rowHeight = 279;
  static Vec PlaceOfBanner(size_t index);
  static Vec PlaceOfCourse(size_t index, size_t banners);

 private:
  void ShowUI();
  void ShowBanners(const std::vector<QEMBOShopBannerInfo>& banners);
  void ShowCourses(const QEMBOShopLessonData& counters, const std::vector<QEMBOShopLessonInfo>& courses);
  Handler<const QEMBOShopLessonData&> m_loadComplete;
  std::vector<Ref<Node>> bannerItems, courseItems;
};

}  // namespace app
