/*
 * Builds the items of one place and keeps three saved lists for it: choices, mission progress and
 * big mission progress. Each list starts from a table or from the templates in the scene, and the
 * saved records are laid over it by id. A change goes back through the same SavedList that it was
 * read from. An item shows when it is saved as active or when its mission is open, so items depend
 * on the missions being loaded. The templates, lstClone and dataDecorates share one order, and
 * loops pair them by index.
 */
#include "game/decoration/DecorateController.h"

#include "engine/base/Log.h"
#include "engine/objects/Templates.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/itemDecorate.h"
#include "game/ui/AudioManage.h"

COMPONENT(DecorateController, Component);

std::map<int, MisionData> SharedCaches::_MissionDecorateData;
std::map<int, MissionBigData> SharedCaches::_MissionBigData;

namespace {
// One list of a place in the player's save.
struct SavedList {
  const char* key;

  std::string Text() const { return DataManager::m_DataDecorate.GetString(key); }

  template <class Record>
  std::string Write(const std::vector<Record>& list) const {
    const std::string text = ToJson(list).Print();
    // An empty list is never stored, so it can't wipe what is there; the caller still gets its
    // text.
    if (!list.empty()) DataManager::m_DataDecorate.SetString(key, text);
    return text;
  }

  // The records of `list`, with what is saved under their ids. A text that can't be read is put aside, since
  // the next write takes its place.
  template <class Record>
  std::vector<Record> Read(std::vector<Record> list, int Record::* id) const {
    const std::string text = Text(), aside = Cat(key, "_unreadable");
    std::vector<Record> saved;
    // The copy is compared first, so the same bad text is put aside and logged only once.
    if (!text.empty() && !FromJson(Json::Parse(text), saved) && Preferences::Text(aside) != text) {
      Preferences::SetText(aside, text);
      LogError(Cat("the saved ", key, " can't be read, and is kept as ", aside));
    }
    // The given list decides which records exist: with ids 1, 2 and 3 in it and 1, 2 and 9 saved,
    // 3 keeps its starting values and 9 is dropped.
    for (Record& record : list)
      if (const auto found = std::ranges::find(saved, record.*id, id); found != saved.end()) record = *found;
    return list;
  }
};

struct Save {
  SavedList choices, missions, bigMissions;
};
std::string NumberOf(int place) { return place == 2 ? "2" : ""; }  // behind the names of its tables
const Save& SaveOf(int place) {
  static constexpr Save saves[] = {{{"DecorateData"}, {"MissionDecorateProcess"}, {"Processmsb"}},
                                   {{"Decorate2Data"}, {"MissionDecorate2Process"}, {"Processmsb2"}}};
  // Any place but 2 gets the keys of place 1, so a write has to come after an IsKnown check, or it
  // would replace the resort's save.
  return saves[place == 2];
}

std::vector<ProcessMission> ReadMissions(int place) {
  const auto table = ConnectDB::Load<std::vector<ProcessMission>>("ProcessMission" + NumberOf(place));
  return SaveOf(place).missions.Read(table, &ProcessMission::ID);
}

// The garden counts as known once its choices are saved, which its first visit does in OnCreated.
bool IsPlaceKnown(int place) { return place == 1 || !SaveOf(place).choices.Text().empty(); }
}  // namespace

std::string DecorateController::FileOf(std::string_view table) const {
  return Cat(table, NumberOf(IDDecorate));
}

std::string DecorateController::SpriteOf(int id, int option) const {
  return Cat(id, "_Decorate_", IDDecorate == 2 ? "D2_" : "", option);
}

// Ids run from 1 in the order of lstClone: id 3 is at index 2. An id of 0 or beyond the end
// throws.
itemDecorate& DecorateController::Item(int id) const { return *lstClone.at(size_t(id - 1)); }

// ---- Coming and going ----

void DecorateController::OnCreated() {
  LoadBackground();
  if (!Instance) Instance = this;
  if (!IsKnown()) return;
  // This step and the next fill what UpdateItemDecorate reads. FirstLoadDecorate gets there
  // through InitItemDecorate, so it has to come after them.
  LoadDataMission();
  ParseJsonToObjectMissions();
  if (SaveOf(IDDecorate).choices.Text().empty()) FirstLoadDecorate();
  ParseJsonToObjectMSB();
  ParseJonToObjectProcessMSB();
}

void DecorateController::OnEnabled() {
  if (IsKnown()) GetDataDEcorate();
}

void DecorateController::OnStarted() {
  if (!life.empty()) Templates::Create(life, &object());
  // In the resort the lesson comes first.
  if (IDDecorate == 1 && !GameSetting::HasTutorial("TUTORIAL_DECORATE")) RemoveArrow();
  if (AudioManage::instance) AudioManage::instance->PlayMusic("DecorateMusic", true, true);
}

void DecorateController::OnDisabled() { EventDispatcher::instance.Dispatch(EventName::BackMap); }
void DecorateController::OnDestroyed() { MissionController::UserinteractMission.Clear(); }

void DecorateController::LoadBackground() {
  GameSetting::LoadBundleDecorate(IDDecorate);
  if (IDDecorate == 2) sprBG->SetSprite("bgdecor2");
  loadBGDecorate2 = true;
}

void DecorateController::RemoveArrow() {
  if (Arrow) Arrow->Destroy();
}

// ---- Missions ----

void DecorateController::ParseJsonToObjectMissions() {
  GameSetting::_MissionDecorateData = ConnectDB::Load<std::map<int, MisionData>>(FileOf("Mission"));
}

void DecorateController::LoadDataMission() {
  if (IsKnown()) MissionController::processMissions = ReadMissions(IDDecorate);
}

// Looks only at missions that a known place would list now: those of its current phase, up to
// mostRows. With 3 cards, open missions for 5 and 2 give true. A later phase doesn't count, and
// without cards the answer is false even if a mission costs nothing.
bool DecorateController::CanPayMission() {
  const int cards = DataManager::m_DataCurrency.TotalCard;
  return cards > 0 && std::ranges::any_of(std::array{1, 2}, [cards](int place) {
           if (!IsPlaceKnown(place)) return false;
           const auto open = MissionController::NotBuilt(
               ReadMissions(place), ConnectDB::Load<std::map<int, MisionData>>("Mission" + NumberOf(place)));
           return std::ranges::any_of(open | std::views::take(MissionController::mostRows),
                                      [cards](const MisionData& mission) { return mission.Card <= cards; });
         });
}

int DecorateController::CountToBuild() {
  int left = 0;
  for (int place : {1, 2})
    if (IsPlaceKnown(place))
      left += int(std::ranges::count(ReadMissions(place), false, &ProcessMission::Builted));
  return left;
}

std::string DecorateController::ParseProcessToJson(const std::vector<ProcessMission>& missions) {
  return IsKnown() ? SaveOf(IDDecorate).missions.Write(missions) : "";
}

// ---- Items ----

std::vector<DataDecorate> DecorateController::AsTemplatesHaveIt() const {
  std::vector<DataDecorate> list;
  for (const auto& item : itemDecorate) list.push_back({item->ID, item->option, item->object().IsActive()});
  return list;
}

void DecorateController::FirstLoadDecorate() {
  SetDataDecorate();
  InitItemDecorate();
}

void DecorateController::SetDataDecorate() {
  dataDecorates = AsTemplatesHaveIt();
  SaveOf(IDDecorate).choices.Write(dataDecorates);
}

void DecorateController::GetDataDEcorate() {
  dataDecorates = SaveOf(IDDecorate).choices.Read(AsTemplatesHaveIt(), &DataDecorate::decorate_id);
  // On a first visit OnCreated has made the items already; then, and whenever the place is enabled
  // again, they are only updated.
  lstClone.empty() ? InitItemDecorate() : UpdateItemDecorate();
}

void DecorateController::InitItemDecorate() {
  std::map<int, Object*> fromBehind;
  for (const auto& item : itemDecorate) {
    Object& copy = item->object().Copy(&object());
    copy.SetName(item->object().Name());
    lstClone.push_back(copy.Need<::itemDecorate>());
    fromBehind[item->object().Index()] = &copy;
  }
  // The map is sorted by position in the scene: templates at 7, 2 and 5 have their copies moved as
  // 2, 5, 7, and 7 ends up foremost. lstClone keeps the order of the templates.
  for (const auto& [index, copy] : fromBehind) copy->ToFront();
  UpdateItemDecorate();
}

void DecorateController::UpdateItemDecorate() {
  auto open =
      MissionController::NotBuilt(MissionController::processMissions, GameSetting::_MissionDecorateData);
  open.resize(std::min(open.size(), MissionController::mostRows));
  for (size_t i = 0; i < lstClone.size(); ++i) {
    ::itemDecorate& item = *lstClone[i];
    const DataDecorate& saved = dataDecorates[i];
    item.ID = saved.decorate_id;
    item.option = saved.option;
    // The item of an open mission is shown as well, though its saved state stays inactive.
    item.object().SetActive(saved.active || std::ranges::count(open, item.ID, &MisionData::ID));
    if (item.object().IsActive()) item.UpdateUI();
  }
}

void DecorateController::ChangeDataDecorateItem(int ID, int option, bool active) {
  for (DataDecorate& item : dataDecorates)
    if (item.decorate_id == ID) item = {ID, option, active};
  if (IsKnown()) SaveOf(IDDecorate).choices.Write(dataDecorates);
}

void DecorateController::ReSetSelecting() {
  for (const auto& item : lstClone) item->Selecting = false;
}

// ---- Big missions ----

void DecorateController::ParseJsonToObjectMSB() {
  GameSetting::_MissionBigData = ConnectDB::Load<std::map<int, MissionBigData>>(FileOf("MissionBig"));
}

void DecorateController::ParseJonToObjectProcessMSB() {
  lstProcessMSB =
      SaveOf(IDDecorate)
          .bigMissions.Read(ConnectDB::Load<std::vector<ProcessMissionBig>>(FileOf("ProcessMissionBig")),
                            &ProcessMissionBig::Level);
}

void DecorateController::ParseOBjectProcessMSBToJson(const std::vector<ProcessMissionBig>& missions) {
  if (IsKnown()) SaveOf(IDDecorate).bigMissions.Write(missions);
}

int DecorateController::FirstUnrewarded() const {
  const auto first = std::ranges::find(lstProcessMSB, false, &ProcessMissionBig::Rewarded);
  return first == lstProcessMSB.end() ? -1 : int(first - lstProcessMSB.begin());
}

// One that is full and waits to be claimed is passed over.
void DecorateController::CaculatorMSB() {
  // A reference to the member, so that the loop below moves indexCurrentMSB itself. If the first
  // is full at 5 of 5 and the next stands at 0, the index goes on to the next, which then counts
  // 1. When all from here to the last are full, nothing is counted.
  int& index = indexCurrentMSB = FirstUnrewarded();
  if (index < 0) return;
  auto isFull = [&] {
    return lstProcessMSB[size_t(index)].process >= GameSetting::_MissionBigData.at(index).CountNeed;
  };
  while (isFull() && index + 1 < int(lstProcessMSB.size())) ++index;
  if (!isFull()) ++lstProcessMSB[size_t(index)].process;
  ParseOBjectProcessMSBToJson(lstProcessMSB);
  InteractionTrail& trail = MissionController::UserinteractMission;
  // UpdateUIMSB compares the whole trail, so a second build in a row doesn't add the name again.
  if (trail.IsEmpty()) trail.Add("CaculatorMSB");
}
