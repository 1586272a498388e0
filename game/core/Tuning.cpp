/*
 * Builds the palette of 20 badge colours during static initialisation, so other static
 * initialisers must not count on it, and passes on the server's address from Settings.
 */
#include "game/core/Tuning.h"

#include "engine/device/Settings.h"

const std::vector<Color> Tuning::badgeColor = [] {
  std::vector<Color> colors;
  for (uint32_t rgb :
       {0xFE2D7E, 0xFFB437, 0xB9FF13, 0x5FD0F2, 0xDC52FF, 0xFF342D, 0xFED138, 0x90F501, 0x608BF1, 0xFF52F9,
        0xFF6452, 0xFDFE0A, 0x3CDF62, 0x7252FF, 0xFF52AB, 0xFF8F53, 0xD9FF20, 0x3CDECF, 0xA853FF, 0xFF5270})
    colors.push_back(Color::Hex(rgb));
  return colors;
}();

const std::string& Tuning::SERVER_API_BASE_URL() { return Settings::Get().ServerAddress(); }
