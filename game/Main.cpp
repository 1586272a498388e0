#include "engine/app/App.h"
#include "engine/objects/Scenes.h"

int main(int count, char** arguments) {
  Scenes::SetNames({"DownloadData", "Map1", "Map2", "Decorate1", "", "Decorate2", "Gameplay"});
  return App::Run(count, arguments, {.name = "Zestoria", .start = [] { Scenes::ShowNow("Demo"); }});
}
