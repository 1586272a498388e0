#include "game/app/Zestoria.h"

int main(int count, char** arguments) { return App::Run(count, arguments, Zestoria()); }
