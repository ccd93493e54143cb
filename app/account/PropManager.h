// What the child owns: heads, skins, frames, cups, prizes and the three tools of a battle. Everything is asked of the
// server anew; a refusal answers with an empty list, no tools or false. Every callback may be left out.
#pragma once
#include "app/core/GameEntry.h"
#include "app/net/records/Props.h"

namespace app {

struct QEMBOHeadInfo : UF_PropUserResponseData {
  static QEMBOHeadInfo Create(const OwnedWithCodeResponseData& data) { return {data}; }
};
struct QEMBOSkinInfo : UF_PropUserResponseData {
  static QEMBOSkinInfo Create(const OwnedWithCodeResponseData& data) { return {data}; }
};
struct QEMBOCupInfo {
  std::string propCode, propName, imageUrl, description, isHad;
  FIELDS(Record, propCode, propName, imageUrl, description, isHad)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOPhotoFrameInfo {
  std::string id, name;
  std::string imageDiable, imageNormal;  // whole addresses; the first shows while it is not owned
  bool isHad = false;
  std::string desc;
  FIELDS(Record, id, name, imageDiable, imageNormal, isHad, desc)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOPropInfo {
  int tipCount = 0;       // shows the hints of a battle's games
  int strengthCount = 0;  // doubles the brain value that was won
  int protectCount = 0;   // gives back what was lost
  FIELDS(Record, tipCount, strengthCount, protectCount)
  void Clear() { *this = {}; }
};

class PropManager : public VexoManager {
 public:
  using Done = Handler<Outcome>;
  template <class T> using List = Handler<const std::vector<T>&>;

  void GetOwnedHead(const std::string& userId, List<QEMBOHeadInfo> complete);
  void GetOwnedSkin(const std::string& userId, List<QEMBOSkinInfo> complete);
  void GetOwnedAchieve(const std::string& userId, List<int> complete);
  void GetOwnedMedal(const std::string& userId, List<int> complete);
  void GetOwnedGift(const std::string& userId, List<int> complete);
  void GetOwnedCup(const std::string& userId, List<QEMBOCupInfo> complete);
  void GetOwnedProp(const std::string& userId, Handler<const QEMBOPropInfo&> complete);
  void GetPhotoFrameList(const std::string& userId, List<QEMBOPhotoFrameInfo> complete);  // all of them, owned or not

  void ProvideDefaultProp(const std::string& userId, Done complete);  // what every new child gets
  void ProvideProp(const std::string& userId, const std::string& code, int num, Done complete);
  struct Offer {
    std::string code;
    int coins = 0;
    bool isForOnce = false;  // a head, a skin or a frame
  };
  void BuyProp(const std::string& userId, const Offer& offer, Done complete);  // one of them
  // For what was earned or is paid for already: true also while it waits to be delivered.
  void AddProp(const std::string& userId, const std::string& propCode, int addNum, Done complete);
  void UseProp(const std::string& userId, const std::string& propCode, Done complete);  // one of them

 private:
  // Of other services, which need two requests for it.
  void GiveAndCharge(const std::string& userId, const Offer& offer, Done complete);
  void ChargeAndGive(const std::string& userId, const Offer& offer, Done complete);
};

}  // namespace app
