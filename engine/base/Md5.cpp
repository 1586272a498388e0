/*
 * Computes the MD5 digest of a byte string as hexadecimal text. Md5 pads a copy of the input to
 * whole blocks of 64 bytes, and Add folds them into the four-word state one after the other, so
 * the order of the blocks matters.
 */
#include "engine/base/Md5.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstring>

// Words and the bit count are copied as raw bytes, which gives the right order only on such a
// machine.
static_assert(std::endian::native == std::endian::little);

namespace {
using State = std::array<uint32_t, 4>;

void Add(State& state, const char* block) {
  static const auto sines = [] {
    std::array<uint32_t, 64> table;
    for (int i = 0; i < 64; ++i)
      table[size_t(i)] = uint32_t(std::floor(std::abs(std::sin(i + 1.0)) * 4294967296.0));
    return table;
  }();
  constexpr int turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
  uint32_t words[16];
  std::memcpy(words, block, sizeof words);
  auto [a, b, c, d] = state;
  for (uint32_t i = 0; i < 64; ++i) {
    uint32_t mixed, word;
    switch (i / 16) {
      case 0:
        mixed = (b & c) | (~b & d), word = i;
        break;
      case 1:
        mixed = (d & b) | (~d & c), word = 5 * i + 1;
        break;
      case 2:
        mixed = b ^ c ^ d, word = 3 * i + 5;
        break;
      default:
        mixed = c ^ (b | ~d), word = 7 * i;
    }
    mixed += a + sines[i] + words[word % 16];
    a = d, d = c, c = b;
    b += std::rotl(mixed, turns[i / 16][i % 4]);
  }
  state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d};
}
}  // namespace

std::string Md5(std::string_view bytes) {
  std::string text(bytes);
  text += char(0x80);
  // Leaves room for the 8-byte length behind the marker: 55 bytes of input fit one block, 56 need
  // two.
  text.resize((text.size() + 8 + 63) / 64 * 64);
  const uint64_t bits = uint64_t(bytes.size()) * 8;
  std::memcpy(text.data() + text.size() - 8, &bits, 8);
  State state = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
  for (size_t at = 0; at < text.size(); at += 64) Add(state, text.data() + at);

  std::string digits;
  // Each word gives its lowest byte first, but within a byte the high digit leads.
  for (uint32_t word : state)
    for (int i = 0; i < 4; ++i, word >>= 8) {
      digits += "0123456789abcdef"[word >> 4 & 15];
      digits += "0123456789abcdef"[word & 15];
    }
  return digits;
}
