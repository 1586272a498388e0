#pragma once
// A place that the player decorates: makes its items, and keeps what is built, owned and chosen.
#include "engine/draw/Image.h"
#include "game/decoration/DecorateRecords.h"

class itemDecorate;

class DecorateController : public Component {
 public:
  static inline Ref<DecorateController> Instance;

  int IDDecorate = 1;  // 1 is the resort, 2 the garden
  Ref<Image> sprBG;
  Ref<Object> Arrow;  // shows that the place can be dragged, until the player has begun
  // The templates, in the order of their missions. Their copies are drawn in the order of the scene.
  std::vector<Ref<::itemDecorate>> itemDecorate, lstClone;
  std::vector<DataDecorate> dataDecorates;  // in the same order
  std::vector<ProcessMissionBig> lstProcessMSB;
  std::string life;              // the bundle's template of what moves about the place
  bool loadBGDecorate2 = false;  // its background is there
  int indexCurrentMSB = 0;       // that the last build counted for; -1 when all are rewarded
  FIELDS(DecorateController, IDDecorate, sprBG, Arrow, itemDecorate, lstClone, dataDecorates, lstProcessMSB,
         life, loadBGDecorate2, indexCurrentMSB, UpdateItemDecorate, ReSetSelecting)

  // In the places that the player knows.
  static bool CanPayMission();
  static int CountToBuild();

  std::string FileOf(std::string_view table) const;  // this place's of two tables
  std::string SpriteOf(int id, int option) const;    // with "_avar" behind it: the small picture
  ::itemDecorate& Item(int id) const;
  int FirstUnrewarded() const;  // of the big missions, or -1
  void RemoveArrow();

  void LoadDataMission();     // into MissionController::processMissions
  void UpdateItemDecorate();  // every item as it is saved
  void ReSetSelecting();

  // These save.
  void ChangeDataDecorateItem(int ID, int option, bool active);
  std::string ParseProcessToJson(const std::vector<ProcessMission>& missions);
  void ParseOBjectProcessMSBToJson(const std::vector<ProcessMissionBig>& missions);
  void PlusProcessMSB() { CaculatorMSB(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  bool IsKnown() const { return IDDecorate == 1 || IDDecorate == 2; }
  void LoadBackground();
  void FirstLoadDecorate();
  void SetDataDecorate();
  void ParseJsonToObjectMissions();
  void ParseJsonToObjectMSB();
  void ParseJonToObjectProcessMSB();
  void GetDataDEcorate();
  void InitItemDecorate();
  std::vector<DataDecorate> AsTemplatesHaveIt() const;
  void CaculatorMSB();
};
