/*
 * Draws the pictures of an art file by walking their XML. DrawPicture sets up a canvas, Paint goes
 * through the children, and neighbouring shapes are turned into one SVG drawing while other
 * elements go to PaintLayer. A layer makes its own image first, for which it may call DrawPicture
 * or Paint again, and is then placed on the canvas. Sizes are in canvas units and become pixels
 * through the scale of the canvas. Other art files and fonts are kept by the painter, and errors
 * get the file and line of the innermost element that failed.
 */
#include "tools/art/Painter.h"

#include <SDL_image.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Text.h"

namespace {

// These go to the SVG renderer under their own names. Any other element within a picture is taken
// as a layer.
constexpr std::string_view kShapes[] = {"rect",     "circle",  "ellipse", "line",
                                        "polyline", "polygon", "path",    "g"};
// What every layer understands, and what stands on a picture beside that.
constexpr std::string_view kLayerWords[] = {"at",    "size", "turn",    "flip", "tint",
                                            "alpha", "grey", "outline", "if"};
constexpr std::string_view kPictureWords[] = {"name", "border", "scale"};
constexpr int kEmojiSize = 109;      // the one size the colour font has
constexpr float kEmojiHeight = 128;  // pixels of its glyphs

template <class List>
bool Contains(const List& list, std::string_view word) {
  return std::find(std::begin(list), std::end(list), word) != std::end(list);
}

// One to four numbers; the last one given stands for the missing ones.
std::array<float, 4> ReadNumbers(const std::string& text) {
  // "8" gives 8 8 8 8 and "8 4" gives 8 4 4 4. Double spaces do no harm, but a fifth number is an
  // error.
  std::array<float, 4> numbers{};
  size_t count = 0;
  for (const std::string& part : Split(text, ' ')) {
    if (Trim(part).empty()) continue;
    double number = 0;
    if (count == 4 || !ReadNumber(part, number)) throw std::runtime_error(Cat("\"", text, "\" is no size"));
    numbers[count++] = float(number);
  }
  if (!count) throw std::runtime_error("a number is missing");
  for (; count < 4; ++count) numbers[count] = numbers[count - 1];
  return numbers;
}

struct Size {
  float width, height;
};
// A single number makes a square; numbers after the second are ignored.
Size ReadSize(const std::string& text) {
  auto numbers = ReadNumbers(text);
  return {numbers[0], numbers[1]};
}

// Small pictures are drawn larger than they count, so that they stay sharp in a big window; a single glyph
// never larger than the font has it.
float UsualScale(Size size, bool isGlyph) {
  // A picture of 100 is drawn at 2, one of 300 at 1.5 and one of 500 at 1. A glyph of 100 stops at
  // 1.28, where it has the 128 pixels of the font, and a glyph of 200 stays at 1.
  float longest = std::max(size.width, size.height);
  float scale = longest <= 110 ? 2.f : longest <= 450 ? 1.5f : 1.f;
  return isGlyph ? std::min(scale, std::max(1.f, kEmojiHeight / longest)) : scale;
}

// "#a..#b" runs from one colour above to the other below, "round #a..#b" from the middle outwards.
std::string GradientFor(std::string_view fill, const std::string& id) {
  bool round = fill.starts_with("round ");
  if (round) fill.remove_prefix(6);
  std::vector<Colour> stops;
  // Takes one colour per round. The last one has no dots behind it, so the rest is dropped and the
  // loop ends.
  for (size_t dots = 0; dots != fill.npos; fill.remove_prefix(dots == fill.npos ? fill.size() : dots + 2)) {
    dots = fill.find("..");
    stops.push_back(ReadColour(std::string(Trim(fill.substr(0, dots)))));
  }
  std::string text = round
                         ? Cat("<radialGradient id=\"", id, "\" cx=\"50%\" cy=\"50%\" r=\"50%\">")
                         : Cat("<linearGradient id=\"", id, "\" x1=\"0%\" y1=\"0%\" x2=\"0%\" y2=\"100%\">");
  for (size_t i = 0; i < stops.size(); ++i) {
    char colour[16];
    std::snprintf(colour, sizeof colour, "#%02x%02x%02x", stops[i].red, stops[i].green, stops[i].blue);
    // Spreads the stops evenly: three colours lie at 0, 0.5 and 1. The text must hold at least
    // two, which the dots that the caller looked for ensure. Alpha goes into the opacity, as the
    // colour is written without it.
    text += Cat("<stop offset=\"", double(i) / (stops.size() - 1), "\" stop-color=\"", colour,
                "\" stop-opacity=\"", stops[i].alpha / 255., "\"/>");
  }
  return text += round ? "</radialGradient>" : "</linearGradient>";
}

// Writes the element and its children as SVG. Gradients are gathered apart from the shapes,
// because they go into the definitions at the head of the drawing.
void WriteShape(pugi::xml_node node, const Values& values, std::string& gradients, std::string& shapes) {
  shapes += Cat("<", node.name());
  for (pugi::xml_attribute attribute : node.attributes()) {
    std::string value = FillBraces(attribute.value(), values);
    // SVG has no such attribute, so the condition becomes its display. A hidden group hides its
    // children with it.
    if (std::string_view(attribute.name()) == "if") {
      if (value == "0") value = "none";
      shapes += Cat(" display=\"", value == "none" ? "none" : "inline", "\"");
      continue;
    }
    if (value.find("..") != value.npos) {
      // The text of the gradients grows with each one, so its length makes a name that is not used
      // twice within a drawing.
      std::string id = Cat("g", gradients.size());
      gradients += GradientFor(value, id);
      value = Cat("url(#", id, ")");
    }
    shapes += Cat(" ", attribute.name(), "=\"", value, "\"");
  }
  shapes += ">";
  for (pugi::xml_node child : node.children()) WriteShape(child, values, gradients, shapes);
  shapes += Cat("</", node.name(), ">");
}

}  // namespace

// Keeps the fonts open between layers: the emoji font from the start, the text font once for each
// size that was asked for.
struct Painter::Fonts {
  TTF_Font* emoji = TTF_OpenFont(FONT_EMOJI, kEmojiSize);
  std::map<int, TTF_Font*> letters;  // by size in pixels

  Fonts() {
    if (!emoji) throw std::runtime_error(TTF_GetError());
  }
  ~Fonts() {
    TTF_CloseFont(emoji);
    for (auto& [size, font] : letters) TTF_CloseFont(font);
  }

  Image Glyph(const std::string& text) {
    for (size_t at = 0; at < text.size();) {
      char32_t letter = NextLetter(text, at);
      // The joiner and the emoji variation sign only steer how their neighbours are drawn, so the
      // font need not have pictures for them.
      if (letter != 0x200d && letter != 0xfe0f && !TTF_GlyphIsProvided32(emoji, letter))
        throw std::runtime_error(Cat("the emoji font has no \"", text, "\""));
    }
    Image glyph(TTF_RenderUTF8_Blended(emoji, text.c_str(), {255, 255, 255, 255}), true);
    // Signs that the font cannot join come out side by side, which makes the line much wider than
    // a single glyph.
    if (glyph.width > glyph.height * 1.6f)
      throw std::runtime_error(Cat("\"", text, "\" is not one glyph of the emoji font"));
    // Cut to what is visible, so that fitting and centring go by the glyph itself and not by the
    // space around it.
    return glyph.Cut(glyph.Visible());
  }
  Image Letters(const std::string& text, float size, const Colour& colour) {
    // A reference to the place in the map, which is null for a new size and then takes the opened
    // font. Sizes are rounded, so 19.6 and 20.3 share one font.
    TTF_Font*& font = letters[int(size + 0.5f)];
    if (!font) font = TTF_OpenFont(FONT_TEXT, int(size + 0.5f));
    if (!font) throw std::runtime_error(TTF_GetError());
    // Takes red, green and blue alone; how clear a text is comes from the alpha of its layer.
    Image line(TTF_RenderUTF8_Blended(font, text.c_str(), {colour.red, colour.green, colour.blue, 255}));
    return line.Cut(line.Visible());
  }
};

// Rounds up to whole pixels, less a hundredth so that a tiny float error adds none: 33 units at
// 1.5 make 50 pixels, while 64.001 stays 64.
Painter::Canvas::Canvas(float width, float height, float scale)
    : image(int(std::ceil(width * scale - 0.01f)), int(std::ceil(height * scale - 0.01f))),
      width(width),
      height(height),
      scale(scale) {}

Painter::Painter(std::string artFolder) : folder_(std::move(artFolder)), fonts_(std::make_unique<Fonts>()) {
  // Loaded at once, so a broken file of shared pieces shows before the first picture, and it is
  // listed among the files used.
  OtherFile("pieces");
}

Painter::~Painter() = default;

// Reads a file on first use and keeps it. One that cannot be read throws before it is noted as
// used.
const ArtFile& Painter::OtherFile(const std::string& name) {
  auto found = files_.find(name);
  if (found == files_.end()) {
    std::string path = Cat(folder_, "/", name, ".xml");
    found = files_.try_emplace(name, path).first;
    filesUsed_.insert(path);
  }
  return found->second;
}

// Draws a picture for the atlas: finds its size, border and scale, draws it, and refuses one with
// nothing to see. The size may depend on the variant n, but not on w and h, which are made from it
// later.
Drawing Painter::Draw(const ArtFile& file, const PictureRecipe& picture) {
  try {
    pugi::xml_node node = picture.node;
    Values values{{"n", ToText((long long)picture.variant)}};
    auto size = ReadSize(FillBraces(node.attribute("size").as_string("64"), values));
    auto border = ReadNumbers(FillBraces(node.attribute("border").as_string("0"), values));
    float scale =
        node.attribute("scale").as_float(UsualScale(size, std::string_view(node.name()) == "glyph"));
    Drawing drawing{picture.name, size.width, size.height, border[0], border[1], border[2], border[3]};
    // Left and right share the width, top and bottom the height. A border of 32 on a picture of 64
    // leaves nothing to stretch and throws.
    if (border[0] + border[2] >= size.width || border[1] + border[3] >= size.height)
      throw std::runtime_error("the border leaves no middle");
    drawing.image = DrawPicture(file, picture, scale);
    if (!drawing.image.Visible().width) throw std::runtime_error("there is nothing to be seen");
    return drawing;
  } catch (const std::exception& error) {
    // What was thrown deeper down names its place already.
    if (std::string_view(error.what()).find(".xml:") != std::string_view::npos) throw;
    throw file.At(picture.node, Cat(picture.name, ": ", error.what()));
  }
}

// Also called for pictures within pictures, with the scale that suits their place, which is why it
// reads the size itself. A "Picture" holds layers; any other element is a single layer that fills
// the canvas.
Image Painter::DrawPicture(const ArtFile& file, const PictureRecipe& picture, float scale) {
  Values values{{"n", ToText((long long)picture.variant)}};
  auto size = ReadSize(FillBraces(picture.node.attribute("size").as_string("64"), values));
  values["w"] = ToText(double(size.width));
  values["h"] = ToText(double(size.height));
  Canvas canvas(size.width, size.height, scale);
  if (std::string_view(picture.node.name()) == "Picture") Paint(canvas, file, picture.node, values);
  else PaintLayer(canvas, file, picture.node, values, true);
  return std::move(canvas.image);
}

// Later children lie above earlier ones. Shapes wait in a list until a layer or the end comes.
void Painter::Paint(Canvas& canvas, const ArtFile& file, pugi::xml_node parent, const Values& values) {
  std::vector<pugi::xml_node> shapes;  // neighbours make one drawing
  for (pugi::xml_node node : parent.children()) {
    if (Contains(kShapes, node.name())) {
      shapes.push_back(node);
      continue;
    }
    // The waiting shapes must be drawn before the layer, or they would cover it.
    PaintShapes(canvas, file, shapes, values);
    shapes.clear();
    PaintLayer(canvas, file, node, values);
  }
  PaintShapes(canvas, file, shapes, values);
}

void Painter::PaintShapes(Canvas& canvas, const ArtFile& file, const std::vector<pugi::xml_node>& shapes,
                          const Values& values) {
  if (shapes.empty()) return;
  std::string gradients, body;
  for (pugi::xml_node node : shapes) {
    // Faults in a value are reported at the shape that has it. A drawing that the renderer refuses
    // is reported at the first shape, since the whole run is one text by then.
    try {
      WriteShape(node, values, gradients, body);
    } catch (const std::exception& error) {
      throw file.At(node, error.what());
    }
  }
  // The drawing is as large as the canvas in whole pixels, so that both lie on the same grid.
  float width = canvas.image.width / canvas.scale, height = canvas.image.height / canvas.scale;
  // The view box is in canvas units, while the picture is rendered in the pixels of the canvas, so
  // shapes are sharp at any scale.
  std::string text = Cat("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"", width, "\" height=\"", height,
                         "\" viewBox=\"0 0 ", width, " ", height, "\"><defs>", gradients,
                         "</defs><g fill=\"none\">", body, "</g></svg>");
  SDL_Surface* surface = IMG_LoadSizedSVG_RW(SDL_RWFromConstMem(text.data(), int(text.size())),
                                             canvas.image.width, canvas.image.height);
  if (!surface) throw file.At(shapes[0], Cat("broken drawing: ", SDL_GetError()));
  Image drawn(surface);
  // Same size and centred, so it is blended pixel by pixel without being resampled.
  canvas.image.Draw(drawn, {drawn.width / 2.f, drawn.height / 2.f, float(drawn.width), float(drawn.height)});
}

// Works in a fixed order: fill the attributes, make the layer's image by its kind, check that no
// attribute is unknown, work out the place, then draw the outline and the image above it. The last
// argument is set when the layer is a picture by itself.
void Painter::PaintLayer(Canvas& canvas, const ArtFile& file, pugi::xml_node node, const Values& values,
                         bool isWholePicture) {
  try {
    std::string kind = node.name();
    Values own;  // the layer's attributes with their braces filled
    for (pugi::xml_attribute attribute : node.attributes()) {
      std::string_view name = attribute.name();
      // These were dealt with by the callers. Left in, the size would be read as that of a layer,
      // and the others would be refused as unknown.
      if (isWholePicture && (name == "size" || Contains(kPictureWords, name))) continue;
      own[std::string(name)] = FillBraces(attribute.value(), values);
    }
    auto word = [&](const char* name, const char* otherwise = "") {
      auto found = own.find(name);
      return found == own.end() ? std::string(otherwise) : found->second;
    };
    // A hidden layer ends here, before its image is made or its words are checked.
    if (word("if", "1") == "0" || word("if", "1") == "none") return;

    float scale = canvas.scale;
    // Without a size the layer may fill the whole canvas, and without a place it sits in the
    // middle.
    Size box{canvas.width, canvas.height}, shift{0, 0};
    if (own.count("size")) box = ReadSize(word("size"));
    if (own.count("at")) shift = ReadSize(word("at"));
    auto outline = Split(word("outline"), ' ');  // colour and width
    // Anything but two parts counts as a width of 0, which is an error when an outline was asked
    // for.
    float outlineWidth = outline.size() == 2 ? float(NumberOf(outline[1])) : 0;
    if (own.count("outline") && outlineWidth <= 0)
      throw std::runtime_error("an outline needs a colour and a width");

    // The layer's picture, and whether it must still be fitted into its box.
    Image image;
    bool isFitted = true;
    // The outline takes its room from the box on both sides: a box of 64 with an outline of 4
    // leaves 56 for the image. From here on it is in pixels.
    Size room{(box.width - outlineWidth * 2) * scale, (box.height - outlineWidth * 2) * scale};
    std::vector<std::string> words(std::begin(kLayerWords), std::end(kLayerWords));
    if (kind == "glyph") {
      words.push_back("of");
      image = fonts_->Glyph(word("of"));
    } else if (kind == "text") {
      words.insert(words.end(), {"of", "color"});
      // The size gives the height of the letters. Without one, a canvas of 64 has letters of 38.4
      // units, which at scale 2 become 77 pixels. Long text is not shrunk to the box.
      float letterSize = own.count("size") ? box.height : canvas.height * 0.6f;
      image = fonts_->Letters(word("of"), letterSize * scale, ReadColour(word("color", "#ffffff")));
      isFitted = false;
    } else if (kind == "picture") {
      words.insert(words.end(), {"of", "from"});
      const ArtFile& source = own.count("from") ? OtherFile(word("from")) : file;
      const PictureRecipe* other = source.FindPicture(word("of"));
      if (!other) throw std::runtime_error(Cat("no picture \"", word("of"), "\" in ", source.path));
      auto size = ReadSize(FillBraces(other->node.attribute("size").as_string("64"),
                                      {{"n", ToText((long long)other->variant)}}));
      // Drawn at once in the scale that fits, so it need not be resized later: a picture of 100 by
      // 50 in a room of 200 by 200 pixels gets 2, the smaller of 2 and 4.
      image = DrawPicture(source, *other, std::min(room.width / size.width, room.height / size.height));
      isFitted = false;
    } else {
      // A piece can be named by the element itself or by "of". Pieces of the same file come before
      // the shared ones with the same name.
      const std::string name = kind == "piece" ? word("of") : kind;
      const ArtFile* home = &file;
      if (!home->pieces.count(name)) home = &OtherFile("pieces");
      auto piece = home->pieces.find(name);
      if (piece == home->pieces.end()) throw std::runtime_error(Cat("unknown piece \"", name, "\""));
      // A piece with a size of its own is drawn in that and fitted; the others take the size they are given.
      Size inner = box;
      float innerScale = scale;
      if (auto size = piece->second.attribute("size")) {
        inner = ReadSize(size.value());
        innerScale = std::min(room.width / inner.width, room.height / inner.height);
      }
      // A piece sees its size, its parameters and the variant, but no other values of the picture
      // that uses it.
      Values inside{{"w", ToText(double(inner.width))}, {"h", ToText(double(inner.height))}};
      if (auto variant = values.find("n"); variant != values.end()) inside["n"] = variant->second;
      for (pugi::xml_attribute parameter : piece->second.attributes()) {
        if (std::string_view(parameter.name()) == "name" || std::string_view(parameter.name()) == "size")
          continue;
        // The attributes of the piece are its parameters, with their defaults. Each becomes a word
        // that the layer may use, and the layer's value wins.
        words.push_back(parameter.name());
        inside[parameter.name()] = word(parameter.name(), parameter.value());
      }
      if (kind == "piece") words.push_back("of");
      Canvas part(inner.width, inner.height, innerScale);
      // The file where the piece was found goes along, so names within it are looked up there and
      // errors point to the right place.
      Paint(part, *home, piece->second, inside);
      image = std::move(part.image);
      isFitted = false;
    }
    // Has to wait until the kind has added its words. A misspelt attribute thus stops the drawing
    // instead of being passed over.
    for (const auto& [name, value] : own)
      if (!Contains(words, name)) throw std::runtime_error(Cat("\"", kind, "\" knows no \"", name, "\""));

    Placement place;
    // The smaller ratio keeps the proportions. A glyph may also grow here.
    float fit = isFitted ? std::min(room.width / image.width, room.height / image.height) : 1;
    place.width = image.width * fit, place.height = image.height * fit;
    // Places count from the middle of the canvas, with up as positive: 10 up on a height of 64 at
    // scale 2 is (32 - 10) * 2, or 44 pixels from the top.
    place.x = (canvas.width / 2 + shift.width) * scale;
    place.y = (canvas.height / 2 - shift.height) * scale;
    place.turn = float(NumberOf(word("turn", "0")));
    place.flipX = word("flip").find('x') != std::string::npos;
    place.flipY = word("flip").find('y') != std::string::npos;
    place.grey = word("grey", "0") != "0";
    place.tint = ReadColour(word("tint", "#ffffff"));
    // Replaces whatever alpha the tint had: 0.5 becomes 128, and values outside 0 to 1 are brought
    // back to the nearer end.
    place.tint.alpha = uint8_t(std::clamp(NumberOf(word("alpha", "1")), 0., 1.) * 255 + 0.5);
    if (place.turn == 0 && !isFitted) {  // keep sharp lines on whole pixels
      // Moves the left edge and not the centre: a picture 33 wide around 50 starts at 33.5, is
      // moved to 34 and gets the centre 50.5. Turned or fitted images are resampled anyway.
      place.x = std::round(place.x - place.width / 2) + place.width / 2;
      place.y = std::round(place.y - place.height / 2) + place.height / 2;
    }
    if (outlineWidth > 0) {
      Placement under = place;
      // The rim is made at the image's own size and shrinks with it, so the width is divided by
      // the fit: 2 units at scale 2 with a fit of 0.5 are 8 pixels here and 4 on the canvas.
      Image rim = image.Grown(outlineWidth * scale / fit, ReadColour(outline[0]));
      under.width = rim.width * fit, under.height = rim.height * fit;
      under.grey = false;
      // White leaves the outline in its own colour; it shares the layer's alpha but neither its
      // tint nor its grey.
      under.tint = {255, 255, 255, place.tint.alpha};
      canvas.image.Draw(rim, under);
    }
    // After the outline, which is solid under the image and would hide it otherwise.
    canvas.image.Draw(image, place);
  } catch (const std::exception& error) {
    // An error that names a file and line comes from a layer or shape further in and is more exact
    // than this one.
    if (std::string_view(error.what()).find(".xml:") != std::string_view::npos) throw;
    throw file.At(node, error.what());
  }
}
