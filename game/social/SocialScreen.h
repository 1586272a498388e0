#pragma once
// What the screens of teams and chat all do.
#include "game/net/APIServerManager.h"
#include "game/ui/labels/TextStyle.h"

struct SocialScreen {
  static void Tip(Object& over, const std::string& term);
  static size_t Length(std::string_view text);  // in units of 16 bits, as the server counts
  static std::string FirstLetters(std::string_view text, int count);
  static std::string Members(int member);  // "12/50"
  static std::string KindTerm(int type);   // of a team

  static void ShowChosen(TextStyle& label, bool chosen);  // of a tab
  // A small button in one of the colours of its sprites, with a label to match.
  static void Paint(Object& button, const std::string& sprite, TYPE_TEXT style);
  template <class Row>
  static Row& AddRow(const Object& pattern, Object& parent) {
    Object& row = pattern.Copy(&parent);
    row.SetActive(true);
    return row.Need<Row>();
  }

  // `agreed` comes only for the status "0", and also when the screen has gone meanwhile.
  template <class Request>
  static void Post(const Request& request, std::function<void(const typename Request::Result&)> agreed) {
    APIServerManager::Instance->SendPostAPI(
        request,
        [agreed = std::move(agreed)](const Request::Result& result) {
          if (result.IsSucessRequest()) agreed(result);
        },
        LogFailure);
  }
  // The same for what only `screen` wants to know.
  template <class Request>
  static void Post(Component& screen, const Request& request,
                   std::function<void(const typename Request::Result&)> agreed) {
    Post(request, [screen = Ref(&screen), agreed = std::move(agreed)](const Request::Result& result) {
      if (screen) agreed(result);
    });
  }
  // For what makes the player a member, or no longer one. Without an answer, or after a refusal, the team is
  // loaded all the same: it may have happened.
  template <class Request>
  static void Change(const Request& request, std::function<void()> agreed) {
    APIServerManager::Instance->SendPostAPI(
        request,
        [agreed = std::move(agreed)](const Request::Result& result) {
          result.IsSucessRequest() ? agreed() : LoadTeam();
        },
        [](long code, std::string_view error) {
          LogFailure(code, error);
          LoadTeam();
        });
  }
  static void LoadTeam();
  template <class Request>
  static Request About(int team_id) {
    Request request;
    request.AddField("team_id", team_id);
    return request;
  }
  static void LogFailure(long code, std::string_view error);
};
