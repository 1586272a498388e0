#pragma once
// The gateway to analytics and the remote configuration. What is sent before they are ready is lost, and
// makes it try again. Features call MyFirebaseTracking.
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/objects/Object.h"

// The services answer whenever they like and only raise flags; these two act on them in the next frame.
class MyFirebaseInitTrigger : public Component {
 public:
  bool isMyFirebaseInitFinish = false;
  void OnFrame() override;
};

class FirebaseRemoteConfigTrigger : public Component {
 public:
  bool isFetchedData = false, isFetchedDataError = false;
  void StartDownloadTimeout();
  void OnFrame() override;
};

class MyFirebase : public Component {
 public:
  // Of an event. Only int and double arrive as numbers; all else is written down.
  struct Parameter {
    Parameter(std::string_view name, Json value);
    Parameter(std::string_view name, const char* text) : Parameter(name, Json(text)) {}
    Parameter(std::string_view name, std::same_as<float> auto price) : Parameter(name, Written(price)) {}
    Parameter(std::string_view name, std::same_as<long long> auto number)
        : Parameter(name, Json(number).AsText()) {}
    Json::Member member;
  };
  using Parameters = std::vector<Parameter>;
  static std::string Written(float number);  // as the device's country does: "4.99" or "4,99"

  static inline Ref<MyFirebase> instance;
  static MyFirebase& getInstance();  // made when the scene has none

  bool firebaseInitialized = false, firebaseIniting = false;
  FIELDS(MyFirebase, firebaseInitialized)

  bool IsFirebaseReady();  // when not, it tries again in a second
  void TrackEvent(std::string_view eventName, const Parameters& paramList = {});
  void TrackEvent(std::string_view eventName, std::string_view paramsName, std::string_view paramsValue);
  void SetUserProperty(std::string_view pName, std::string_view property);
  void TrackScreen(std::string_view screenName) { IsFirebaseReady(); }

  static std::string GetRemoteConfigValue(std::string_view key);  // empty when there is none
  static void SetDefaultRemoteConfig();
  static void ReapplyPrediction();  // its numbers, after something else has set them

  void OnCreated() override;
  void OnStarted() override { InitializeFirebase(); }

 private:
  friend MyFirebaseInitTrigger;
  friend FirebaseRemoteConfigTrigger;
  std::string dependencyStatus = "Unavailable";
  Ref<FirebaseRemoteConfigTrigger> triggerFetchedData;  // each is gone once it has acted
  Ref<MyFirebaseInitTrigger> triggerInitFirebase;

  void InitializeFirebase();
  Sequence DelayInitFirebase();
  void OnMyFirebaseInitFinished();
  void SendSessionCountProp();
  void FetchDataAsync();
  void FetchComplete(bool good);
  void OnFetchDataComplete();
  void OnFetchDataCompleteWithErrorStatus();
  static bool ApplyNumbers(const Json& prediction);
  bool ApplyPrediction(const Json& prediction);  // false at the first number that is missing
};
