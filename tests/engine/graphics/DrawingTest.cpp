#include <gmock/gmock.h>

#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/ShaderText.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

using namespace engine;

namespace {

/// A rectangle of one colour, given in pixels of the game from the middle of the view.
class Patch : public Renderer {
 public:
  Rect area;
  Color color;
  const Texture* texture = nullptr;
  Fill fill = Fill::Holes;

  Box Bounds() const override { return {object().Position(), {}}; }

 protected:
  void Draw(Painter& painter) const override {
    Vector2 low = area.min * unitsPerPixel, high = area.Max() * unitsPerPixel;
    ByteColor c = color.ToBytes();
    painter.Quad(texture,
                 {{low, {0, 1}, c}, {{high.x, low.y}, {1, 1}, c}, {{low.x, high.y}, {0, 0}, c}, {high, {1, 0}, c}},
                 fill);
  }
};

/// A phone of 64 x 128 pixels, each of them one of the game.
class Drawn : public testing::Test {
 protected:
  static constexpr int width = 64, height = 128;

  Drawn() {
    Screen::Set(width, height);
    Time::StepByHand();
    Open(width, height);
    camera = &Scenes::New("camera", {0, 0, -10})->Add<Camera>();
  }
  ~Drawn() override {
    Frames::Quit();
    Window::Close();
    Screen::Set(1080, 2340);
  }

  void Open(int windowWidth, int windowHeight) {
    Window::Close();
    std::string missing = Window::Open(Window::Mode::Offscreen, "", windowWidth, windowHeight);
    if (!missing.empty()) throw std::runtime_error(missing);
  }

  static Patch& Add(Rect area, Color color, int order = 0, float z = 0) {
    auto& patch = Scenes::New("patch", {0, 0, z})->Add<Patch>();
    patch.area = area;
    patch.color = color;
    patch.order = order;
    return patch;
  }

  static Picture Draw() {
    Frames::Run(0.02f);
    return Drawing::Shown();
  }
  static ByteColor AtPixel(const Picture& picture, int x, int y) {  // from the middle of the view
    return picture.At(x + picture.width / 2, picture.height / 2 - 1 - y);
  }

  Camera* camera;
};

constexpr Color red(1, 0, 0), green(0, 1, 0), blue(0, 0, 1);

}  // namespace

// However pictures are joined to be drawn at once, the result is that of drawing one after the other.
TEST_F(Drawn, CoversInOrderOfLayerOrderDistanceAndCreation) {
  Texture one("one", Picture(1, 1, {255, 255, 255, 255})), two("two", Picture(1, 1, {255, 255, 255, 255}));
  const Texture* textures[] = {nullptr, &one, &two};
  std::vector<Patch*> patches;
  for (int i = 0; i < 300; ++i) {
    Vector2 size(Random::Range(1, 20), Random::Range(1, 20));
    Vector2 min(Random::Range(-40, 32), Random::Range(-70, 64));
    Color color = ByteColor{static_cast<uint8_t>(i), static_cast<uint8_t>(Random::Range(0, 256)), 0, 255};
    Patch& patch = Add({min, size}, color, Random::Range(-2, 3), static_cast<float>(Random::Range(0, 3)));
    patch.sortingLayer = static_cast<SortingLayer>(Random::Range(0, 3));
    patch.texture = textures[Random::Range(0, 3)];
    patch.fill = static_cast<Fill>(Random::Range(0, 3));  // what is full may hide others
    patches.push_back(&patch);
  }
  Picture drawn = Draw();

  std::stable_sort(patches.begin(), patches.end(), [](Patch* a, Patch* b) {
    return std::tuple(a->sortingLayer, a->order, -a->object().Position().z) <
           std::tuple(b->sortingLayer, b->order, -b->object().Position().z);
  });
  Picture expected(width, height, {0, 0, 0, 255});
  for (Patch* patch : patches)
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) {
        Vector2 place(static_cast<float>(x - width / 2) + 0.5f, static_cast<float>(height / 2 - 1 - y) + 0.5f);
        if (patch->area.Contains(place)) expected.At(x, y) = patch->color.ToBytes();
      }
  EXPECT_EQ(drawn.pixels, expected.pixels);
}

// A colour over the whole view need not be drawn: all below it is mixed with it.
TEST_F(Drawn, AVeilLooksAsIfItWereDrawn) {
  camera->background = green;
  Add({{-30, -60}, {20, 80}}, red);
  Add({{-20, -50}, {40, 40}}, Color(0, 0, 1, 0.5f), 1);
  Patch &veil = Add({{-50, -80}, {100, 160}}, Color(0.2f, 0.4f, 1, 0.3f), 2),
        &second = Add(veil.area, Color(1, 0, 0, 0.6f), 4);
  Add({{-25, -55}, {12, 100}}, Color::white, 3);
  Add({{0, -55}, {12, 100}}, Color::white, 5);
  Picture drawn = Draw();
  veil.fill = second.fill = Fill::White;
  Picture mixed = Draw();
  for (size_t i = 0; i < drawn.pixels.size(); ++i) {
    ByteColor a = drawn.pixels[i], b = mixed.pixels[i];
    ASSERT_LE(std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b), 4) << i % width << ", " << i / width;
  }
}

TEST_F(Drawn, JoinsWhatDoesNotOverlap) {
  Texture one("one", Picture(1, 1, {255, 255, 255, 255}));
  for (int i = 0; i < 40; ++i)
    Add({{static_cast<float>(i % 8 * 8 - 32), static_cast<float>(i / 8 * 8)}, {3, 3}}, red).texture =
        i % 2 ? &one : nullptr;
  Draw();
  EXPECT_EQ(Graphics::DrawCalls(), 2);
}

// What a value of one renderer does to a red patch, in its upper and in its lower half.
TEST_F(Drawn, ShaderValuesChangeOneRendererAlone) {
  struct Case {
    std::string_view name;
    Vector4 value;
    Color above, below;
  };
  const Color pink(1, 0.8f, 0.8f), none = Color::black;
  for (const Case& c :
       {Case{"_Fill", {0, 0, 1, 1}, blue, blue}, Case{"_Fill", {0, 0, 1, 0}, red, red},
        Case{"_Flash", Vector4(1), Color::white, Color::white}, Case{"_Highlight", Vector4(1), pink, pink},
        Case{"_ClipBelow", Vector4(0), red, none}, Case{"_ClipBelow", Vector4(-1e6f), red, red},
        Case{"_ClipBelow", Vector4(std::numeric_limits<float>::lowest()), red, red},
        Case{"_FloorTop", Vector4(0), red, none}, Case{"_ClipWorldPosY", {-1, 0, 0, 0}, none, red},
        Case{"_AppearFactor", Vector4(0), none, none}, Case{"_AppearFactor", Vector4(1), red, red},
        Case{"_Level", Vector4(1), none, none}, Case{"_Level", Vector4(0), red, red},
        Case{"_Color", {0.6f, 1, 1, 1}, Color(0.6f, 0, 0), Color(0.6f, 0, 0)}}) {
    Patch &changed = Add({{-20, -10}, {10, 20}}, red), &other = Add({{5, -10}, {10, 20}}, red);
    ShaderValues values;
    values.Set(Graphics::ValueId(c.name), c.value);
    changed.Apply(values);
    Picture picture = Draw();
    EXPECT_EQ(AtPixel(picture, -15, 5), c.above.ToBytes()) << c.name << " " << c.value.x;
    EXPECT_EQ(AtPixel(picture, -15, -5), c.below.ToBytes()) << c.name << " " << c.value.x;
    EXPECT_EQ(AtPixel(picture, 10, -5), red.ToBytes()) << c.name << " reaches others";
    changed.object().Destroy();
    other.object().Destroy();
  }
}

TEST_F(Drawn, AnAnimatedMaterialShowsOneFrameAfterTheOther) {
  Picture frames(2, 1, red.ToBytes());
  frames.At(1, 0) = green.ToBytes();
  Texture strip("strip", std::move(frames));
  auto water = std::make_shared<Material>("water", "tileMapUnlitAnimated");
  water->values.Set(Graphics::ValueId("_TotalFrames"), 2.0f);
  water->SetScaleAndOffset(Graphics::ValueId("_MainTex"), {0.5f, 1}, {0, 0});
  Patch& patch = Add({{-10, -10}, {20, 20}}, Color::white);
  patch.texture = &strip;
  patch.material = water;
  EXPECT_EQ(AtPixel(Draw(), 0, 0), red.ToBytes());
  Frames::Run(0.1f);
  EXPECT_EQ(AtPixel(Draw(), 0, 0), green.ToBytes());
}

TEST_F(Drawn, AShiftedPictureWrapsRoundAtItsEdge) {
  Picture neighbours(2, 1, red.ToBytes());
  neighbours.At(1, 0) = green.ToBytes();
  Texture sheet("sheet", std::move(neighbours));
  Patch& patch = Add({{-10, -10}, {20, 20}}, Color::white);
  patch.texture = &sheet;
  for (const char* shift : {"_Parallax", "_RipplePower"}) {
    auto view = std::make_shared<Material>("view", Shaders::plain);
    view->SetScaleAndOffset(Graphics::ValueId("_MainTex"), {0.5f, 1}, {0, 0});
    view->values.Set(Graphics::ValueId("_SpriteUvBounds"), Vector4(0, 1, 0.5f, 0));
    view->values.Set(Graphics::ValueId(shift), 9.0f);
    patch.material = view;
    Picture picture = Draw();
    for (int y = -9; y < 9; ++y) EXPECT_EQ(AtPixel(picture, 8, y), red.ToBytes()) << shift << " " << y;
  }
}

TEST_F(Drawn, AnEvenAreaDissolvesInGrains) {
  ShaderValues half;
  half.Set(Graphics::ValueId("_AppearFactor"), 0.5f);
  Add({{-20, -20}, {40, 40}}, red).Apply(half);
  Picture picture = Draw();
  int left = 0;
  for (int y = -20; y < 20; ++y)
    for (int x = -20; x < 20; ++x) left += AtPixel(picture, x, y) != Color::black.ToBytes();
  EXPECT_NEAR(left / 1600.0f, 0.5f, 0.2f);
}

TEST_F(Drawn, TheShaderHoldsTogetherWithEverythingSwitchedOn) {
  Logged logged;
  auto all = std::make_shared<Material>("all", "LitOccluder");
  for (std::string_view word : words) all->shader += word;
  for (const KnownValue& value : knownValues) all->values.Set(Graphics::ValueId(value.name), Vector4(0.5f));
  Add({{-20, -10}, {10, 20}}, red).material = all;
  Draw();
  EXPECT_THAT(logged.Lines(), testing::IsEmpty());
}

TEST_F(Drawn, LightFallsOnLitMaterialsOnly) {
  auto light = std::make_shared<RenderTexture>("light", 4, 8);
  Camera& lighting = Scenes::New("lighting", {0, 0, -10})->Add<Camera>();
  lighting.layers = {9};
  lighting.order = -1;
  lighting.target = light;
  Graphics::SetGlobal(Graphics::ValueId("_LightingBuffer"), std::shared_ptr<const Texture>(light));
  Add({{0, -64}, {32, 128}}, Color(0, 1, 0)).object().layer = 9;  // green light on the right

  auto lit = std::make_shared<Material>("stone", "spriteTileMapLit");
  lit->values.Set(Graphics::ValueId("_AmbientLight"), Color(0.2f, 0.2f, 0.2f));
  Add({{-30, -10}, {60, 20}}, Color::white).material = lit;
  Add({{-30, 20}, {60, 20}}, Color::white);
  Picture picture = Draw();
  EXPECT_EQ(AtPixel(picture, -25, 0), Color(0.2f, 0.2f, 0.2f).ToBytes());
  EXPECT_EQ(AtPixel(picture, 25, 0), Color(0.2f, 1, 0.2f).ToBytes());
  EXPECT_EQ(AtPixel(picture, 25, 30), ByteColor());
  Graphics::SetGlobal(Graphics::ValueId("_LightingBuffer"), std::shared_ptr<const Texture>());
}

TEST_F(Drawn, ALaterCameraKeepsThePictureOfTheFirst) {
  Add({{-32, -64}, {32, 128}}, red);
  Camera& second = Scenes::New("second", {100, 0, -10})->Add<Camera>();
  second.order = 1;
  second.clear = Clear::Nothing;
  Add({{2000, -64}, {20, 128}}, blue);
  Picture picture = Draw();
  EXPECT_EQ(AtPixel(picture, -10, 0), red.ToBytes());
  EXPECT_EQ(AtPixel(picture, 10, 0), blue.ToBytes());
  EXPECT_EQ(AtPixel(picture, 25, 0), Color::black.ToBytes());
  camera->SetEnabled(false);
  EXPECT_EQ(AtPixel(Draw(), -10, 0), Color::black.ToBytes());
}

// The window shows the whole phone at any size; what lies beside it stays black.
TEST_F(Drawn, TheWindowMayHaveAnySize) {
  camera->background = green;
  Add({{-32, -64}, {32, 128}}, red);
  for (Vector2 size : {Vector2(200, 128), Vector2(64, 300), Vector2(97, 211), Vector2(31, 64)}) {
    Open(static_cast<int>(size.x), static_cast<int>(size.y));
    Picture picture = Draw();
    Rect phone = Window::PhoneArea();
    auto at = [&](Vector2 share) {
      Vector2 pixel = phone.min + phone.size * share;
      return picture.At(static_cast<int>(pixel.x), picture.height - 1 - static_cast<int>(pixel.y));
    };
    EXPECT_NEAR(phone.size.y / phone.size.x, 2, 0.04f);
    for (float y : {0.02f, 0.98f}) {
      EXPECT_EQ(at({0.05f, y}), red.ToBytes()) << size.x;
      EXPECT_EQ(at({0.95f, y}), green.ToBytes()) << size.x;
    }
    int beside = phone.min.x > 2 ? picture.height / 2 : 0;
    if (phone.min.x > 2 || phone.min.y > 2) {
      EXPECT_EQ(picture.At(0, beside), Color::black.ToBytes());
    }
    auto captured = Graphics::Capture()->Read();
    EXPECT_EQ(captured.width, width);
    EXPECT_EQ(AtPixel(captured, -1, 63), red.ToBytes());
    EXPECT_EQ(AtPixel(captured, 0, -64), green.ToBytes());
  }
}

// Fine stripes keep their brightness while the camera moves by parts of a pixel, also where no whole number of window
// pixels shows a pixel of the game.
TEST_F(Drawn, NothingFlickersAsTheCameraMoves) {
  Open(width * 5 / 2, height * 5 / 2);
  for (int x = -60; x < 60; x += 2) Add({{static_cast<float>(x), -70}, {1, 140}}, Color::white);
  std::vector<float> brightness;
  for (int step = 0; step < 30; ++step) {
    camera->object().SetPosition({static_cast<float>(step) * 0.0037f, 0, -10});
    Picture picture = Draw();
    float sum = 0;
    for (int x = 40; x < 60; ++x) sum += picture.At(x, 100).r;
    brightness.push_back(sum / 20);
  }
  auto [low, high] = std::minmax_element(brightness.begin(), brightness.end());
  EXPECT_LT(*high - *low, 255 * 0.06f);
}
