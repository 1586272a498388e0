#include "engine/app/App.h"
#include "engine/objects/Scenes.h"

int main(int count, char** arguments) {
  return App::Run(count, arguments, {.name = "Zestoria", .start = [] { Scenes::ShowNow("Demo"); }});
}
