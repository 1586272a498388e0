#pragma once
// Stays from the first scene to the end of the run. It knows the canvas of the current scene, begins each new
// day, and in a level lets coins, dishes and likes fly to the goal, which counts them when they arrive.
#include <utility>

#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Singleton.h"

// What customers send with the events InitCoinTips and InitCoinPrice. InitDishDW carries a Vec2, where the
// dish was; FlyLikeGameplay the like's picture, a Ref<Object>. Places are those of the world.
struct CoinTips {
  int amount;
  Vec2 place;
  bool atMachine;
};
struct CoinPrice {
  int amount;
  Vec2 place;
};

class GameController : public SingletonPersistent<GameController> {
 public:
  static inline Vec2 positionTips;  // in the world: the tip that the tutorial talks about

  // Templates.
  Ref<Object> coinItem, dishItem, prefabAdsButton;
  Ref<Object> objEffectUseBoost1, objEffectUseBoost3, objEffectUseBoost26;
  // Of the current scene.
  Ref<Object> canvas, MainCamera;
  Ref<Object> CameraCanvasDecorate, CameraDecorate, CanvasDecorate;
  std::pair<bool, int> ShowingFullStar;  // a restaurant's reward for all stars is shown, and which one
  FIELDS(GameController, coinItem, dishItem, prefabAdsButton, objEffectUseBoost1, objEffectUseBoost3,
         objEffectUseBoost26, canvas, MainCamera, CameraCanvasDecorate, CameraDecorate, CanvasDecorate,
         CheckLastTimeLogin)

  void ReLoadCameraCanvas();  // another scene is about to show
  void ShowFullStar(int IDRes) { ShowingFullStar = {true, IDRes}; }
  // On a new day, what is free each day is free again, and the event NewDay tells it.
  static void CheckLastTimeLogin();
  void AnimNotice(Object& badge);  // wobbles

  // From outside, see game/net/profile. Nothing here holds up a frame.
  static void GetCurrentUserData();  // the player's own profile, into DicProfile
  static void ParseResulToObject(const std::string& json);
  // `onLoaded` gets the sprite only when it had to be downloaded.
  void LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl,
                                  std::function<void(const std::string&)> onLoaded, Ref<Image> AvarFBPreview);
  void GetHtmlFroumUri(const std::string& url, std::function<void(std::string_view start)> then);
  void CheckInterNet(std::function<void(bool isOnline)> then);  // whether a page answers within 5 seconds

  void OnCreated() override;
  void OnStarted() override;
  void OnAppResumed() override { CheckLastTimeLogin(); }

 private:
  // In game/events.
  void ActionCompHideEventReward(const Payload& isHideLeadB);
  Sequence ActionCompleHideEventRWard(bool isHideLeadB);

  void LoadCanvas();
  void FindCanvas();
  void LoadCameraCanvasDecorate();
  Sequence IEReloadCameraCanvas();
  void ChangeSizeMainCamera(const Payload& size);

  void InitCoinTips(const Payload& tips);
  void InitCoinPriceFood(const Payload& price);
  void InitDishDW(const Payload& place);
  void InitLikeFly(const Payload& like);
  Object& Place(const Ref<Object>& item, Vec2 place) const;
  Sequence AnimationCoinTips(Ref<Object> item, int amount, bool atMachine);
  Sequence WaitShowCoinTips(Ref<Object> item, Ref<Object> picture, int amount);
  Sequence AnimationLikeFly(Ref<Object> like);
  void EffectCV(Object& item, Object& picture, int amount);
};
