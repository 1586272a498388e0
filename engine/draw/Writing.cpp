/*
 * Turns a text into pieces that have a place in a box. The Reader cuts it into tokens of one look
 * and face, and Break spreads these over lines; where the text may shrink, the constructor calls
 * Break again to look for the largest size that fits. Arrange then puts a line's tokens in their
 * order from left to right, Join merges neighbours, and the constructor gives them x and baseline,
 * counted from the box's middle with y up. Tokens keep the number of their first letter all the
 * way, and LetterBox finds letters again by it.
 */
#include "engine/draw/Writing.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/base/Values.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/WritingData.h"

namespace {
using Look = Writing::Data::Look;
using Piece = Writing::Data::Piece;

constexpr char32_t mayEnd = 0x200b;  // shows nothing, but a line may end there
constexpr size_t mostMeasured = 64;  // letters: a longer word is measured in parts

// A piece before it has a place.
struct Token : Piece {
  enum Kind { Letters, Space, LineEnd } kind = Letters;
  bool neutral = true;       // signs that take the direction of what is around them
  bool breakBefore = false;  // a line may end before it
};

bool StandsAlone(char32_t c) {  // scripts that break between any two signs
  return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xac00 && c <= 0xd7ff) || (c >= 0xf900 && c <= 0xfaff) ||
         (c >= 0xff00 && c <= 0xffef) || (c >= 0x20000 && c < 0x30000);
}
bool IsKorean(const Token& token) {
  size_t at = 0;
  const char32_t first = token.text.empty() ? 0 : NextLetter(token.text, at);
  return (first >= 0x3131 && first <= 0x318e) || (first >= 0xac00 && first <= 0xd7a3);
}
// Without the middle dot, so that テレビ・ゲーム may part behind it, though nowhere else: MayEndBetween
// keeps other katakana together.
bool IsKatakana(char32_t c) {
  return (c >= 0x30a1 && c <= 0x30ff && c != U'・') || (c >= 0x31f0 && c <= 0x31ff) ||
         (c >= 0xff66 && c <= 0xff9f);
}
// Between two signs of which one stands alone.
bool MayEndBetween(char32_t before, char32_t after) {
  // A line may not end behind an opening sign or begin with a closing one; the no-break space is
  // in both lists and so holds on either side.
  constexpr std::u32string_view opening = U"（「『【〈《〔［｛([{“‘\u00a0",
                                closing =
                                    U"）」』】〉》〕］｝)]}”’、。，．！？：；・…％,.!?:;%"
                                    U"ー〜～々ゝゞぁぃぅぇぉっゃゅょゎ\u00a0";
  return opening.find(before) == opening.npos && closing.find(after) == closing.npos &&
         !(IsKatakana(before) && IsKatakana(after));
}
// What belongs to the letter before it, in the scripts that the fonts have: Latin, Cyrillic, Hebrew, Arabic,
// Devanagari, Bengali, Tamil, Thai, Lao, Khmer; then what goes with any sign.
constexpr std::pair<char32_t, char32_t> marks[] = {
    {0x300, 0x36f},   {0x483, 0x489},    {0x591, 0x5bd},   {0x5bf, 0x5bf},   {0x5c1, 0x5c2},
    {0x5c4, 0x5c7},   {0x610, 0x61a},    {0x64b, 0x65f},   {0x670, 0x670},   {0x6d6, 0x6dc},
    {0x6df, 0x6e4},   {0x6e7, 0x6e8},    {0x6ea, 0x6ed},   {0x8d3, 0x8ff},   {0x900, 0x903},
    {0x93a, 0x93c},   {0x93e, 0x94f},    {0x951, 0x957},   {0x962, 0x963},   {0x981, 0x983},
    {0x9bc, 0x9bc},   {0x9be, 0x9cd},    {0x9d7, 0x9d7},   {0x9e2, 0x9e3},   {0xb82, 0xb82},
    {0xbbe, 0xbcd},   {0xbd7, 0xbd7},    {0xe31, 0xe31},   {0xe34, 0xe3a},   {0xe47, 0xe4e},
    {0xeb1, 0xeb1},   {0xeb4, 0xebc},    {0xec8, 0xece},   {0x17b4, 0x17d3}, {0x17dd, 0x17dd},
    {0x1ab0, 0x1aff}, {0x1dc0, 0x1dff},  {0x20d0, 0x20f0}, {0x302a, 0x302f}, {0x3099, 0x309a},
    {0xfe20, 0xfe2f}, {0x1f3fb, 0x1f3ff}};
constexpr int mostMarks = 5;  // on one letter: more than any language has, while people pile up hundreds

bool IsMark(char32_t c) {
  return std::ranges::any_of(marks, [c](auto range) { return c >= range.first && c <= range.second; });
}
bool IsUnseen(char32_t c) {  // at most alters what is beside it
  return c == 0xad || c == 0x61c || c == 0x180e || (c >= 0x200b && c <= 0x200f) ||
         (c >= 0x202a && c <= 0x202e) || (c >= 0x2060 && c <= 0x206f) || (c >= 0xfe00 && c <= 0xfe0f) ||
         c == 0xfeff || (c >= 0xe0000 && c <= 0xe0fff);
}
// Such signs stay with the letter before them: Add puts them in its token where the face allows,
// and TakeFitting makes no cut in front of them.
bool Joins(char32_t c) { return IsMark(c) || IsUnseen(c); }
bool IsNeutral(char32_t c) {
  return c < 0x80 ? !std::isalpha(int(c))
                  : (c >= 0x2000 && c < 0x20a0) || c == 0xa0 || c == 0xab || c == 0xbb ||
                        (c >= 0x660 && c <= 0x669);
}

// Splits a text into tokens, following its marks.
class Reader {
 public:
  Reader(std::string_view text, const TextLook& style) : face_(Fonts::Face(style.font)) {
    looks_.push_back({style.size, style.color, false});
    for (size_t at = 0; at < text.size();) {
      if (style.rich && text[at] == '<' && ReadMark(text, at)) continue;
      Add(NextLetter(text, at));
    }
    KeepKoreanWords();
    KeepEndsTogether();
    // A line end at the very end opens one more line; the empty token gives LetterBox a place in
    // it.
    if (!tokens.empty() && tokens.back().kind == Token::LineEnd) Start(Token::Letters);
  }

  std::vector<Token> tokens;
  size_t letters = 0;

 private:
  int face_;
  // The look in force is the last one. The first is the style's own and has no partner in open_,
  // so closing marks can't empty the list.
  std::vector<Look> looks_;
  std::vector<std::string> open_;
  char32_t last_ = 0;
  int marks_ = 0;  // since the last letter

  // Korean has blanks between its words, but who types often leaves them out.
  void KeepKoreanWords() {
    constexpr int longest = 10;  // letters: hardly a word has more
    const auto isBlank = [](const Token& token) { return token.kind != Token::Letters; };
    for (auto word = tokens.begin(); word != tokens.end();) {
      const auto end = std::find_if(word + 1, tokens.end(), isBlank);
      // 안녕하세요 여러분 has 5 and 3 syllables and parts at its blank alone; a run of 15 without a blank
      // keeps its breaks between syllables.
      const bool isWord = std::count_if(word, end, IsKorean) <= longest;
      while (++word != end)
        if (isWord && (IsKorean(word[-1]) || IsKorean(*word))) word->breakBefore = false;
    }
  }

  // Where any two signs may be parted, the last line would often be a single one.
  void KeepEndsTogether() {
    constexpr size_t fewest = 3;
    size_t count = 0;
    // Counts letters back from the end of a paragraph: in 一二三四五 the count is 1 at 五, 2 at 四 and 3
    // at 三, so 三 is the last that may begin a line. A blank stops this, since a line may end there
    // anyway.
    for (size_t i = tokens.size(); i-- > 1;) {
      if (tokens[i].kind != Token::Letters) count = tokens[i].kind == Token::LineEnd ? 0 : fewest;
      else if (count += tokens[i].letterCount; count < fewest && tokens[i - 1].kind == Token::Letters)
        tokens[i].breakBefore = false;
    }
  }

  // The reference holds until the next Start, which may move the tokens. To be called before
  // letters goes up, as the token takes its first number from there.
  Token& Start(Token::Kind kind) {
    Token token;
    token.kind = kind;
    token.look = looks_.back();
    token.face = face_;
    token.firstLetter = letters;
    tokens.push_back(std::move(token));
    return tokens.back();
  }

  // The game's own signs are thin beside letters that its font lacks. Brackets and quotes stay alike.
  int FaceFor(char32_t c, const Token* before) const {
    static const int bold = Fonts::Face("NotoSans-Bold");
    // Where the game's font lacks 你好, the first dot of "你好..." asks for the bold face; the others
    // go on asking for it, as a neutral token counts once it is bold.
    const bool follows = std::u32string_view(U".,:;!?…").find(c) != std::u32string_view::npos && before &&
                         before->kind == Token::Letters && !before->sprite && before->face != face_ &&
                         before->face != Fonts::emoji && !Fonts::IsLeftwards(before->face) &&
                         (!before->neutral || before->face == bold);
    return Fonts::FaceFor(c, follows ? bold : face_);
  }

  void Add(char32_t c) {
    Token* now = tokens.empty() ? nullptr : &tokens.back();
    if (c == '\r') return;
    if (!IsUnseen(c)) marks_ = IsMark(c) ? marks_ + 1 : 0;
    // Left out of the text but still counted, so that a surplus mark uses up a number like the
    // signs that are shown.
    if (marks_ > mostMarks) return void(++letters);
    if (c == '\n') {
      Start(Token::LineEnd).letterCount = 1;
    } else if (c == ' ' || c == '\t') {
      if (!now || now->kind != Token::Space || now->look != looks_.back()) now = &Start(Token::Space);
      now->text += ' ';
      ++now->letterCount;
    } else if (c == mayEnd) {
      const int face = now ? now->face : face_;  // so that what is around it is drawn in one go
      now = &Start(Token::Space);
      now->face = face;
      AddLetter(now->text, c);
      now->letterCount = 1;
    } else {
      const bool joins = now && !now->text.empty() && now->kind == Token::Letters && Joins(c) &&
                         (IsUnseen(c) || Fonts::Has(now->face, c));
      int face = joins ? now->face : FaceFor(c, now);
      const bool alone = StandsAlone(c), neutral = IsNeutral(c);
      // One sign alone, because the face holds for the whole token and would change the letters
      // before it, too.
      if (joins && c == 0xfe0f && now->letterCount == 1)  // wants the colour picture of a plain sign
        now->face = Fonts::emoji;
      const bool leftwards = Fonts::IsLeftwards(face);
      const bool breaks = !joins && now && (alone || StandsAlone(last_)) && MayEndBetween(last_, c);
      // The numbers of a token's letters must run on without a gap. When a token that began at 0
      // has a letter and five marks, and three surplus ones were left out, it ends at 6 while
      // letters is 9, so the next letter starts a new token.
      if (!joins && (!now || now->kind != Token::Letters || now->sprite || now->look != looks_.back() ||
                     now->face != face || now->firstLetter + now->letterCount < letters ||
                     now->letterCount >= mostMeasured || breaks)) {
        now = &Start(Token::Letters);
        now->face = face;
        now->leftwards = leftwards;
        now->breakBefore = breaks || (tokens.size() > 1 && tokens[tokens.size() - 2].kind == Token::Space);
      }
      now->neutral = now->neutral && neutral;
      AddLetter(now->text, c);
      ++now->letterCount;
    }
    ++letters;
    last_ = c;
  }

  // <b> <i> <size=30> <color=#ff0000> <sprite=name> and their ends. Others are text.
  bool ReadMark(std::string_view text, size_t& at) {
    size_t end = text.find('>', at);
    if (end == text.npos) return false;
    std::string_view mark = text.substr(at + 1, end - at - 1);
    std::string_view value;
    if (size_t equals = mark.find('='); equals != mark.npos)
      value = mark.substr(equals + 1), mark = mark.substr(0, equals);
    if (value.size() > 1 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);
    if (mark.starts_with('/')) {
      if (open_.empty() || open_.back() != mark.substr(1)) return false;
      open_.pop_back();
      looks_.pop_back();
    } else if (mark == "sprite") {
      Token& token = Start(Token::Letters);
      token.sprite = Sprites::Find(value);
      token.letterCount = 1;
      token.breakBefore = tokens.size() > 1 && tokens[tokens.size() - 2].kind == Token::Space;
      ++letters;
    } else {
      Look look = looks_.back();
      if (mark == "i") look.slanted = true;
      else if (mark == "size") look.size = float(NumberOf(value, look.size));
      else if (mark == "color" && !TypeOf<Color>().Read(&look.color, value, nullptr)) return false;
      else if (mark != "b" && mark != "color") return false;
      open_.emplace_back(mark);
      looks_.push_back(look);
    }
    at = end + 1;
    return true;
  }
};

float WidthOf(const Piece& piece, float shrink) {
  float size = piece.look.size * shrink;
  // At size 36 a picture of 128 by 64 is 72 times spriteHeight wide. The limit of 1 keeps a height
  // of zero from dividing.
  if (piece.sprite)
    return size * Writing::Data::spriteHeight * piece.sprite->sizeX / std::max(piece.sprite->sizeY, 1.f);
  return Fonts::Width(piece.face, piece.text) * size;
}

struct Line {
  std::vector<Token> tokens;
  float width = 0;  // without blanks at its end
  float size = 0;   // of its largest letters
};

struct Setting {
  std::vector<Line> lines;
  Vec2 size;
  bool brokeWords = false;
};

float LineHeight(const TextLook& style, float size) {
  int face = Fonts::Face(style.font);
  return (Fonts::Ascent(face) + Fonts::Descent(face)) * size * style.lineSpacing;
}

// Cuts off as many letters as fit, which may be none but where a line begins.
Token TakeFitting(Token& token, float room, float shrink, bool beginsLine) {
  struct Cut {
    size_t byte, letters;
  };
  // Places where the token may be cut, in rising order: the first takes nothing, the last all of
  // it. For "abcd" they are 0, 1, 2, 3 and 4.
  std::vector<Cut> cuts{{0, 0}};
  for (size_t at = 0, letters = 0; at < token.text.size(); ++letters)
    if (const size_t before = at; !Joins(NextLetter(token.text, at)) && before > 0)
      cuts.push_back({before, letters});
  cuts.push_back({token.text.size(), token.letterCount});
  Token head = token;
  const auto fits = [&](const Cut& cut) {
    head.text = token.text.substr(0, cut.byte);
    return WidthOf(head, shrink) <= room;
  };
  // Finds the first cut that is too wide by halving, which relies on widths growing with length,
  // and steps back to the last that fits: if 3 letters of "abcd" are too many, it takes 2. Where a
  // line begins, the search skips the first real cut as well, so at least one letter goes and
  // Break gets on.
  const auto [byte, letters] = std::partition_point(cuts.begin() + 1 + beginsLine, cuts.end(), fits)[-1];
  head.text = token.text.substr(0, byte);
  head.letterCount = letters;
  token.text.erase(0, byte);
  token.letterCount -= letters;
  token.firstLetter += letters;
  return head;
}

Setting Break(const std::vector<Token>& tokens, const TextLook& style, Vec2 box, float shrink) {
  Setting set;
  Line line;
  float full = 0;  // with blanks at the end
  auto endLine = [&] {
    if (line.size == 0) line.size = style.size * shrink;
    set.size.x = std::max(set.size.x, line.width);
    set.size.y += LineHeight(style, line.size);
    set.lines.push_back(std::move(line));
    line = {}, full = 0;
  };
  auto put = [&](const Token& token) {
    full += WidthOf(token, shrink);
    if (token.kind == Token::Letters) line.width = full;
    line.size = std::max(line.size, token.look.size * shrink);
    line.tokens.push_back(token);
  };
  const bool wraps = style.wrap && box.x > 0;
  const float room = box.x + 0.5f;
  for (size_t i = 0; i < tokens.size();) {
    if (tokens[i].kind != Token::Letters) {
      put(tokens[i]);
      if (tokens[i++].kind == Token::LineEnd) endLine();
      continue;
    }
    // A word: up to the next place where a line may end.
    size_t end = i + 1;
    float width = WidthOf(tokens[i], shrink);
    for (; end < tokens.size() && tokens[end].kind == Token::Letters && !tokens[end].breakBefore; ++end)
      width += WidthOf(tokens[end], shrink);
    // With 80 of 100 used, a word of 30 goes to the next line. A line of blanks alone isn't ended,
    // or it would stand there empty.
    if (wraps && full > 0 && full + width > room && line.width > 0) endLine();
    for (; i < end; ++i) {
      Token rest = tokens[i];
      // Cuts just those words that a whole line can't hold. Of five letters of 30 each in a box of
      // 100, three fit and two go to the next line. A single letter where a line begins stays even
      // when it is too wide, or the loop would not end.
      while (wraps && width > room && !rest.sprite && full + WidthOf(rest, shrink) > room &&
             (rest.letterCount > 1 || full > 0)) {
        // Thai has no blanks between its words.
        set.brokeWords = set.brokeWords || !rest.text.starts_with("\xe0\xb8");
        if (Token head = TakeFitting(rest, room - full, shrink, full == 0); head.letterCount > 0) put(head);
        if (rest.text.empty()) break;
        endLine();
      }
      // The empty token that the Reader adds behind a last line end is kept, or its line would be
      // lost.
      if (!rest.text.empty() || rest.sprite || rest.letterCount == 0) put(rest);
    }
  }
  if (!line.tokens.empty() || set.lines.empty()) endLine();
  return set;
}

// From the order in which a line is read to the order in which it stands, from left to right.
void Arrange(std::vector<Token>& line, bool leftwards) {
  auto isOther = [&](size_t i) {  // written against the line's own direction
    if (!line[i].neutral && line[i].kind == Token::Letters) return line[i].leftwards != leftwards;
    auto strong = [&](size_t at, int step) {
      for (; at < line.size(); at += size_t(step))
        if (!line[at].neutral && line[at].kind == Token::Letters) return line[at].leftwards != leftwards;
      return false;
    };
    // Neutral signs go against the line just when their nearest strong neighbours on both sides
    // do.
    return strong(i, -1) && strong(i, 1);
  };
  std::vector<bool> other(line.size());
  bool any = leftwards;
  for (size_t i = 0; i < line.size(); ++i) any |= other[i] = isOther(i);
  if (!any) return;
  // Turns each such run round: if DEF and GHI are Hebrew words, abc DEF GHI xyz becomes abc GHI
  // DEF xyz. The blank between them turns along, the outer ones don't.
  for (size_t i = 0; i < line.size(); ++i) {
    if (!other[i]) continue;
    size_t end = i;
    while (end < line.size() && other[end]) ++end;
    std::reverse(line.begin() + long(i), line.begin() + long(end));
    i = end;
  }
  // Runs of the other direction are now turned a second time and so stand from left to right
  // again.
  if (leftwards) std::reverse(line.begin(), line.end());
}

// Neighbours that look alike are drawn in one go.
void Join(std::vector<Token>& line) {
  size_t last = 0;
  for (size_t i = 1; i < line.size(); ++i) {
    Token &a = line[last], &b = line[i];
    // Leftwards pieces stay apart: their neighbours on the right come earlier in the text. Joined
    // letters need numbers in sequence, as LetterBox counts from firstLetter.
    if (!a.sprite && !b.sprite && a.look == b.look && a.face == b.face && !a.leftwards && !b.leftwards &&
        a.kind != Token::LineEnd && b.kind != Token::LineEnd &&
        a.firstLetter + a.letterCount == b.firstLetter) {
      a.text += b.text;
      a.letterCount += b.letterCount;
      if (b.kind == Token::Letters) a.kind = Token::Letters;
    } else if (++last != i) {
      line[last] = std::move(b);
    }
  }
  if (!line.empty()) line.resize(last + 1);
}
}  // namespace

Writing::Writing(std::string_view text, const TextLook& style, Vec2 box) : data_(std::make_shared<Data>()) {
  data_->style = style;
  Reader reader(text, style);
  data_->letterCount = reader.letters;

  auto fits = [&](const Setting& set) {
    return !set.brokeWords && (box.x <= 0 || set.size.x <= box.x + 0.5f) &&
           (box.y <= 0 || set.size.y <= box.y + 0.5f);
  };
  float shrink = 1;
  Setting set = Break(reader.tokens, style, box, shrink);
  if (style.smallest > 0 && style.smallest < style.size && !fits(set)) {
    // The lower bound is taken without a try: if even that is too large, overflows tells. From 20
    // to 36, with 30 the largest that fits, this tries 28, 32, 30 and 31 and ends with a shrink of
    // 30 / 36.
    int good = int(style.smallest), bad = int(std::ceil(style.size));  // whole sizes
    while (bad - good > 1) {
      int middle = (good + bad) / 2;
      if (fits(Break(reader.tokens, style, box, float(middle) / style.size))) good = middle;
      else bad = middle;
    }
    shrink = float(good) / style.size;
    set = Break(reader.tokens, style, box, shrink);
    data_->shrink = shrink;
    data_->style.outline *= shrink;
    data_->style.shadow *= shrink;
  }
  data_->size = set.size;
  // The air above and below the letters may stand out.
  const float air = 0.3f * LineHeight(style, style.size * shrink);
  data_->overflows =
      set.brokeWords || (box.x > 0 && set.size.x > box.x + 1) || (box.y > 0 && set.size.y - air > box.y);

  // The first token with a direction decides for the lines of the whole text; without one they run
  // to the right.
  auto strong = std::find_if(reader.tokens.begin(), reader.tokens.end(), [](const Token& token) {
    return !token.neutral && token.kind == Token::Letters;
  });
  const bool leftwards = strong != reader.tokens.end() && strong->leftwards;
  const int column = int(style.align) % 3, row = int(style.align) / 3;
  const int face = Fonts::Face(style.font);
  // The top edge of the text: for a height of 40 in a box of 100 it is 50, 20 or -10.
  float y = row == 0 ? box.y / 2 : row == 1 ? set.size.y / 2 : set.size.y - box.y / 2;
  for (Line& line : set.lines) {
    Arrange(line.tokens, leftwards);
    Join(line.tokens);
    const float height = LineHeight(style, line.size);
    // Centres the letters in their line, so that lineSpacing adds equally above and below: with an
    // ascent of 0.9, a descent of 0.3 and size 10 the baseline lies 3 under the middle.
    const float baseline = y - height / 2 - (Fonts::Ascent(face) - Fonts::Descent(face)) / 2 * line.size;
    float x = column == 0 ? -box.x / 2 : column == 1 ? -line.width / 2 : box.x / 2 - line.width;
    if (line.tokens.empty()) line.tokens.emplace_back();
    for (Token& token : line.tokens) {
      // Measured before the look shrinks, or shrink would count twice. From here on look.size is
      // final, and LetterBox uses it as it is.
      token.width = WidthOf(token, shrink);
      token.look.size *= shrink;
      token.x = x;
      token.baseline = baseline;
      x += token.width;
      data_->pieces.push_back(std::move(token));
    }
    y -= height;
  }
}

Vec2 Writing::Size() const { return data_ ? data_->size : Vec2{}; }
// Each bracket gains one sign, which counts as a letter and so shifts the numbers of those behind
// it.
std::string Writing::WithoutMarks(std::string_view typed) {
  std::string text(typed);
  ReplaceAll(text, "<", "<\uFE0E");  // a sign that shows nothing, so that no mark's name follows
  return text;
}

size_t Writing::LetterCount() const { return data_ ? data_->letterCount : 0; }
void Writing::ShowLetters(size_t count, size_t fading) {
  if (data_) data_->shown = count, data_->fading = fading;
}

Rect Writing::LetterBox(size_t index) const {
  if (!data_) return {};
  const Piece* piece = nullptr;
  for (const Piece& each : data_->pieces)
    if (index >= each.firstLetter && index < each.firstLetter + each.letterCount) piece = &each;
  // No piece holds the index, as behind the last letter: for "abc" and 3, the box has no width and
  // stands at the end of the piece.
  const bool behind = !piece;
  if (behind)
    for (const Piece& each : data_->pieces)
      if (each.firstLetter <= index && (!piece || each.firstLetter >= piece->firstLetter)) piece = &each;
  if (!piece) return {};
  auto reach = [&](size_t letters) {
    if (piece->sprite || letters >= piece->letterCount) return letters ? piece->width : 0;
    return Fonts::Width(piece->face, piece->FirstLetters(letters)) * piece->look.size;
  };
  size_t before = behind ? piece->letterCount : index - piece->firstLetter;
  float from = reach(before), to = behind ? from : std::max(reach(before + 1), from);
  // Letters run from the right edge here: 10 to 20 in a piece of 50 becomes 30 to 40.
  if (piece->leftwards) std::swap(from, to), from = piece->width - from, to = piece->width - to;
  float size = piece->look.size > 0 ? piece->look.size : data_->style.size;
  int face = Fonts::Face(data_->style.font);
  return {{piece->x + from, piece->baseline - Fonts::Descent(face) * size},
          {piece->x + to, piece->baseline + Fonts::Ascent(face) * size}};
}
