/*
 * Checks how JSON text held in content records becomes the structs of the stand-alone games. Each
 * test fills a record by hand, passes it to a static parser of IndieManager and compares fields,
 * so no manager object is needed. Good values are mixed with missing or malformed ones to pin down
 * the fallbacks.
 */
#include "app/indie/IndieManager.h"

#include <gtest/gtest.h>

#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"

namespace app {
namespace {

TEST(IndieContent, AGameKeepsItsDefaultsWhereAValueDoesNotParse) {
  PageDetailResponseMaterial material;
  material.extra = R"({"free_count":"3次","level":5,"has_indie_rank":"TRUE","activity_info":"yes"})";
  material.imageUrl = R"({"img1":"hall.webp"})";
  const IndieGameInfo game = IndieManager::ParseGameInfo(material);
  EXPECT_EQ(std::tuple(game.freeCount, game.freeLevel, game.hasRank, game.hasActivity), std::tuple(0, 5, true, false));
  // A missing picture gives an empty address, not the bare prefix.
  EXPECT_EQ(std::pair(game.bannerUrl, game.hallBannerUrl),
            std::pair(std::string(), WebMgr::imageUrlPrefix + "hall.webp"));
  EXPECT_EQ(IndieManager::GetGameCode(1, 1), "QB1009900001");
  // The digits fit (469666727 - 1) * 5 + 1 = 2348333631, which is beyond a 32-bit int.
  EXPECT_EQ(IndieManager::GetGameCode(469666727, 1), "QB1009902348333631") << "as a host may name it";
}

TEST(IndieContent, AQuizQuestionHasTheOptionsThatAreThere) {
  ExamRandInfoData data;
  data.code = "A12";
  data.category = "pk_level3";
  data.extra = R"({"option_voice_3":"c.ogg","caption_image":""})";
  data.optionInfo = R"({"A121":["猫","","True"],"A123":["狗","dog.webp",true]})";
  const QEMBOExamInfo exam = IndieManager::PraseExamData(data);
  EXPECT_EQ(exam.type, QEMBOExamType::Listen);
  EXPECT_EQ(exam.captionImage, "");
  ASSERT_EQ(exam.optionInfos.size(), 2u);
  // The text "True" does not mark the right answer; the JSON value true does.
  EXPECT_FALSE(exam.optionInfos[0].optionAnswer);
  // With A122 absent, A123 moves up to index 1 but keeps voice 3.
  EXPECT_TRUE(exam.optionInfos[1].optionAnswer && exam.optionInfos[1].optionVoices.ends_with("c.ogg"));
}

TEST(IndieContent, ADifferenceNeedsBothOfItsCoordinates) {
  PageDetailResponseGroup group;
  group.materials.resize(3);
  group.materials[1].extra = R"({"coordinate":" 120,-40 "})";
  group.materials[2].extra = R"({"coordinate":"120"})";
  const QEMBOGameT603L2Info set = IndieManager::ParsePictureSet(group);
  // The first material yields no difference; the third, lacking a comma, still yields one, at 0.
  ASSERT_EQ(set.quesInfos.size(), 2u);
  EXPECT_EQ(std::tuple(set.quesInfos[0].posx, set.quesInfos[0].posy, set.quesInfos[1].posx), std::tuple(120, -40, 0));
}

}  // namespace
}  // namespace app
