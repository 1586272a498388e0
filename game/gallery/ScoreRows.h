#pragma once
// Further rows for lists of players.
#include "engine/draw/Image.h"
#include "game/social/TeamRecords.h"

class MemberItemController : public Component {
 public:
  Ref<Text> txtRank, txtName, txtHelpPoints, txtStars;
  Ref<Image> imgAvatar, imgLeader, imgRank;
  std::vector<std::string> medals{"place_1", "place_2", "place_3"};
  std::string normalRank = "place_other";
  MemberData memberData;
  FIELDS(MemberItemController, txtRank, txtName, txtHelpPoints, txtStars, imgAvatar, imgLeader, imgRank,
         medals, normalRank, memberData)

  void Init(const MemberData& data, int rank, bool leader);  // `rank` from 0
  void OnCreated() override;                                 // shows the member that its template names
};

// Fills the room between two texts with a third, of dots.
struct TextDot {
  float WIDTH_TOTAL = 420;
  Ref<Text> txtBegin, txtEnd, txtDot;
  float MaxBeginTextWidth = 150, MaxEndTextWidth = 100;
  FIELDS(TextDot, txtBegin, txtEnd, txtDot, MaxBeginTextWidth, MaxEndTextWidth)

  void UpdateUI();
};

class ItemLeader : public Component {
 public:
  std::string fId, picUrl;
  Ref<Text> txtName, txtScore, txtRank;
  Ref<Image> imgPic;
  TextDot dots;  // from the name to the score, where the row has them
  FIELDS(ItemLeader, fId, picUrl, txtName, txtScore, txtRank, imgPic, dots, AssignValues, SetObjectState)

  void AssignValues(const std::string& name, const std::string& score, const std::string& rank,
                    const std::string& avata);
  void SetObjectState(bool state) { object().SetActive(state); }
};

// Of a friend on the social network.
class ItemHeightScore : public Component {
 public:
  bool isAvata = false;  // it has a picture of its own until the friend's is looked for
  std::string fbID, _name, _score;
  Ref<Object> objRank, imgRank;  // the place as a number, and as a medal
  std::vector<std::string> lstSprRank{"place_1", "place_2", "place_3"};
  Ref<Image> avata, iconRank;
  Ref<Text> txtName, txtScore, txtRank;
  FIELDS(ItemHeightScore, isAvata, fbID, _name, _score, objRank, imgRank, lstSprRank, avata, iconRank,
         txtName, txtScore, txtRank, SetRank)

  void SetRank(int Rank);
  void OnEnabled() override;

 private:
  Sequence ShowPicture();
};
