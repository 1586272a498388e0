#pragma once
// Points, colours and the flat transforms that place pictures. y points up.
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

// Where an int would overflow, it stays at the largest or smallest one.
inline int CappedSum(int64_t a, int64_t b) {
  return int(std::clamp<int64_t>(a + b, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

struct Vec2 {
  float x = 0, y = 0;
  Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
  Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
  Vec2 operator-() const { return {-x, -y}; }
  Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
  Vec2 operator*(float by) const { return {x * by, y * by}; }
  Vec2 operator/(float by) const { return {x / by, y / by}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float by) { return *this = *this * by; }
  bool operator==(const Vec2&) const = default;
  float Length() const { return std::sqrt(x * x + y * y); }
};

inline float Mix(float from, float to, float part) { return from + (to - from) * part; }
inline Vec2 Mix(Vec2 from, Vec2 to, float part) { return from + (to - from) * part; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }

// Angles in degrees, anticlockwise. z turns in the picture; x and y narrow it, then mirror it.
struct Angles {
  float x = 0, y = 0, z = 0;
  bool operator==(const Angles&) const = default;
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  bool operator==(const Color&) const = default;
  static Color Hex(uint32_t rgb) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
  }
};
inline Color Mix(Color from, Color to, float part) {
  return {Mix(from.r, to.r, part), Mix(from.g, to.g, part), Mix(from.b, to.b, part), Mix(from.a, to.a, part)};
}

struct Rect {
  Vec2 min, max;
  Vec2 Size() const { return max - min; }
  Vec2 Center() const { return (min + max) * 0.5f; }
  bool Has(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  bool operator==(const Rect&) const = default;
};

// Maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  Affine operator*(const Affine& m) const {  // first m, then this
    return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.tx + c * m.ty + tx, b * m.tx + d * m.ty + ty};
  }
  float Determinant() const { return a * d - b * c; }
  Affine Inverse() const {  // of a flattened picture: everything maps to its middle
    float det = Determinant();
    if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, 0, 0};
    Affine m{d / det, -b / det, -c / det, a / det, 0, 0};
    m.tx = -(m.a * tx + m.c * ty);
    m.ty = -(m.b * tx + m.d * ty);
    return m;
  }
  bool operator==(const Affine&) const = default;
};
