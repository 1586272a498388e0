/*
 * Fills rows for players and their scores. Places are drawn as a medal for the first few and as a
 * number otherwise, but the row types count differently: MemberItemController::Init takes ranks
 * from 0, ItemHeightScore::SetRank from 1. ItemLeader can also stretch a line of dots between two
 * texts.
 */
#include "game/gallery/ScoreRows.h"

#include "game/social/SocialResouces.h"

COMPONENT(MemberItemController, Component);
COMPONENT(ItemLeader, Component);
COMPONENT(ItemHeightScore, Component);

void MemberItemController::Init(const MemberData& data, int rank, bool leader) {
  memberData = data;
  // With the three default medals, ranks 0 to 2 get one, and rank 3 gets the normal picture and
  // the text "4". A negative rank turns into a huge size_t and so gets no medal.
  const bool hasMedal = size_t(rank) < medals.size();
  imgRank->SetSprite(hasMedal ? medals[size_t(rank)] : normalRank);
  imgRank->SetNativeSize();
  txtRank->SetText(Cat(rank + 1));
  txtRank->object().pos = hasMedal ? Vec2{2, 8} : Vec2{};
  txtName->SetText(data.name);
  txtName->object().pos.y = leader ? 20 : 5;
  imgLeader->object().SetActive(leader);
  // Widened before adding, so that the sum is made in 64 bits.
  txtHelpPoints->SetText(Cat(int64_t(data.boost_point) + data.heart_point));
  txtStars->SetText(Cat(data.star));
}

void MemberItemController::OnCreated() {
  // The record counts ranks from 1 and Init from 0. An id of 0 means that there is no member to
  // show.
  if (memberData.id != 0) Init(memberData, memberData.rank - 1, memberData.leader != 0);
}

void ItemLeader::AssignValues(const std::string& name, const std::string& score, const std::string& rank,
                              const std::string& avata) {
  txtName->SetText(name);
  txtScore->SetText(score);
  txtRank->SetText(rank);
  if (imgPic) imgPic->SetSprite(avata);
  if (dots.txtDot) dots.UpdateUI();
}

void ItemHeightScore::OnEnabled() {
  if (!isAvata) avata->SetSprite("avt");
  txtName->SetText(_name);
  txtScore->SetText(_score);
  Run(ShowPicture());
}

// The friend's picture is asked for half a second after the row is shown; without an id the row
// keeps what it has.
Sequence ItemHeightScore::ShowPicture() {
  co_await Seconds(0.5);
  if (!fbID.empty()) SocialResouces::ShowFriend(*avata, fbID);
}

void ItemHeightScore::SetRank(int Rank) {
  const bool hasMedal = Rank >= 1 && Rank <= 3;
  imgRank->SetActive(hasMedal);
  objRank->SetActive(!hasMedal);
  // Rank 2 takes entry 1, "place_2". Ranks below 1 or above 3 are written as numbers.
  if (hasMedal) iconRank->SetSprite(lstSprRank.at(size_t(Rank) - 1));
  else txtRank->SetText(Cat(Rank));
}

// Sizes the outer texts first, since the dots get what is left. With texts at 0 and 420 that want
// 200 and 60, the first is capped at 150, and the dots start at 150 and are 420 - 150 - 60 = 210
// wide.
void TextDot::UpdateUI() {
  auto wanted = [](const Text& text) { return Writing(text.Shown(), text.Style()).Size().x; };
  const float begin = txtBegin->object().size.x = std::min(wanted(*txtBegin), MaxBeginTextWidth);
  txtEnd->object().size.x = std::min(wanted(*txtEnd), MaxEndTextWidth);
  WIDTH_TOTAL = txtEnd->object().LocalPos().x - txtBegin->object().LocalPos().x;
  txtDot->object().size.x = WIDTH_TOTAL - begin - wanted(*txtEnd);
  txtDot->object().pos.x = begin;
}
