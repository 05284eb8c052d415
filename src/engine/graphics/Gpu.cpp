#include "engine/graphics/Gpu.h"

#include "engine/graphics/Painter.h"

#include <GLES3/gl3.h>

#include <GLES2/gl2ext.h>

namespace engine {

namespace {

bool isOpen = false;
int session = 0;  // counts how often it was opened
/// No graphics processor: the driver draws by itself. It draws plain rectangles three times as fast when colours come
/// as BGRA, the shader does no more than multiply, and no call draws more than 170 of them.
bool isSoftware = false;
constexpr size_t quickRectangles = 170;
int drawCalls = 0;
unsigned vertices, indices;
size_t indexedPictures = 0;

unsigned samplers[3];

/// The pattern of two triangles for each four corners, for as many pictures as a frame has.
void Index(size_t pictures) {
  if (pictures <= indexedPictures) return;
  indexedPictures = std::max(pictures, 2 * indexedPictures);
  std::vector<uint32_t> pattern;
  pattern.reserve(indexedPictures * 6);
  for (uint32_t first = 0; first < indexedPictures * 4; first += 4)
    for (uint32_t corner : {0, 1, 2, 2, 1, 3}) pattern.push_back(first + corner);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(pattern.size() * sizeof(uint32_t)), pattern.data(),
               GL_STATIC_DRAW);
}

unsigned PixelFormat() { return isSoftware ? GL_BGRA_EXT : GL_RGBA; }

/// Puts pixels into the bound texture, multiplied by their alpha. A few rows at a time need little memory.
void Upload(int x, int y, const Picture& picture) {
  constexpr int rowsAtOnce = 64;
  static std::vector<ByteColor> pixels;
  for (int row = 0; row < picture.height; row += rowsAtOnce) {
    int rows = std::min(rowsAtOnce, picture.height - row);
    const ByteColor* first = &picture.At(0, row);
    pixels.assign(first, first + rows * picture.width);
    for (ByteColor& pixel : pixels) {
      for (uint8_t* part : {&pixel.r, &pixel.g, &pixel.b}) *part = static_cast<uint8_t>((*part * pixel.a + 127) / 255);
      if (isSoftware) std::swap(pixel.r, pixel.b);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y + row, picture.width, rows, PixelFormat(), GL_UNSIGNED_BYTE, pixels.data());
  }
}

/// The viewport is larger than what shows, in pixels, so that pictures on the edge need no cutting: one such picture
/// would slow down all others.
Vector2 Margin(const Gpu::Target& target) { return glm::floor(target.area.size * 0.25f); }
Rect Wider(const Rect& area, Vector2 margin) { return {area.min - margin, area.size + margin * 2.0f}; }

/// Scale and offset that lead from one rectangle to the other.
Vector4 Leading(const Rect& from, const Rect& to) {
  Vector2 scale = to.size / from.size;
  return {scale, to.min - from.min * scale};
}

}  // namespace

bool Gpu::IsOpen() { return isOpen; }
bool Gpu::IsSoftware() { return isSoftware; }
int Gpu::DrawCalls() { return drawCalls; }
void Gpu::BeginFrame() { drawCalls = 0; }

void Gpu::Open() {
  isOpen = true;
  ++session;
  isSoftware = std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
  glGenBuffers(1, &vertices);
  glGenBuffers(1, &indices);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  auto attribute = [](unsigned place, int count, unsigned type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, true, sizeof(Vertex), reinterpret_cast<const void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, offsetof(Vertex, position));
  attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));

  glGenSamplers(3, samplers);
  for (Sampling sampling : {Sampling::Crisp, Sampling::Smooth, Sampling::SmoothRepeated}) {
    unsigned sampler = samplers[static_cast<size_t>(sampling)];
    int filter = sampling == Sampling::Crisp ? GL_NEAREST : GL_LINEAR;
    int wrap = sampling == Sampling::Smooth ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, filter);
    glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, filter);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  }
  glEnable(GL_SCISSOR_TEST);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Gpu::Close() {
  isOpen = false;
  indexedPictures = 0;
  Shaders::Forget();
}

bool Gpu::Has(const Texture& texture) { return isOpen && texture.session == session; }

bool Gpu::Create(const Texture& texture) {
  if (Has(texture)) return false;
  texture.session = session;
  texture.frame = 0;
  glGenTextures(1, &texture.handle);
  glBindTexture(GL_TEXTURE_2D, texture.handle);
  glTexImage2D(GL_TEXTURE_2D, 0, static_cast<int>(PixelFormat()), texture.width, texture.height, 0, PixelFormat(),
               GL_UNSIGNED_BYTE, nullptr);
  for (const Texture::Part& part : texture.parts) Upload(part.x, part.y, part.Unpack());
  return true;
}

// Uploads even before the first drawing, which comes in the middle of play.
void Gpu::Replace(const Texture& texture, int x, int y, const Picture& part) {
  if (!isOpen || Create(texture)) return;
  glBindTexture(GL_TEXTURE_2D, texture.handle);
  Upload(x, y, part);
}

void Gpu::Bind(const Texture& texture, int unit, Sampling sampling) {
  glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
  Create(texture);
  glBindTexture(GL_TEXTURE_2D, texture.handle);
  glBindSampler(static_cast<unsigned>(unit), samplers[static_cast<size_t>(sampling)]);
}

void Gpu::Forget(const Texture& texture) {
  if (!Has(texture)) return;
  glDeleteFramebuffers(1, &texture.frame);
  glDeleteTextures(1, &texture.handle);
}

void Gpu::Enter(const Target& target) {
  if (const RenderTexture* texture = target.texture) {
    Create(*texture);
    bool isNew = !texture->frame;
    if (isNew) glGenFramebuffers(1, &texture->frame);
    glBindFramebuffer(GL_FRAMEBUFFER, texture->frame);
    if (isNew) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->handle, 0);
  } else {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
  }
  auto set = [](void (*call)(int, int, int, int), const Rect& area) {
    call(static_cast<int>(area.min.x), static_cast<int>(area.min.y), static_cast<int>(area.size.x),
         static_cast<int>(area.size.y));
  };
  set(glScissor, target.area);
  set(glViewport, Wider(target.area, Margin(target)));
}

void Gpu::Clear(const Target& target, Color color) {
  Enter(target);
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Gpu::Draw(std::span<const Painter::Batch> batches, const Target& target, const Rect& world, const Rect& view,
               Purpose purpose) {
  size_t corners = 0;
  for (const Painter::Batch& batch : batches) corners += batch.corners.size();
  if (corners == 0) return;
  Index(corners / 4);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners * sizeof(Vertex)), nullptr, GL_STREAM_DRAW);
  size_t first = 0;
  for (const Painter::Batch& batch : batches) {
    if (batch.corners.empty()) continue;
    glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(first * sizeof(Vertex)),
                    static_cast<GLsizeiptr>(batch.corners.size() * sizeof(Vertex)), batch.corners.data());
    first += batch.corners.size();
  }

  Enter(target);
  purpose == Purpose::Light || purpose == Purpose::Shrunk ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  // The first row is the lowest of the window, but the uppermost of a texture.
  Rect clip = target.texture ? Rect{{-1, 1}, {2, -2}} : Rect{{-1, -1}, {2, 2}};
  Rect wider = Wider(world, Margin(target) * world.size / target.area.size);
  FromWorld fromWorld{Leading(wider, clip), Leading(view, {{0, 1}, {1, -1}})};
  first = 0;
  for (const Painter::Batch& batch : batches) {
    if (batch.corners.empty()) continue;
    Shaders::Use(batch.look, fromWorld, purpose);
    size_t end = first + batch.corners.size() / 4, atOnce = isSoftware ? quickRectangles : end;
    for (; first < end; first += std::min(atOnce, end - first), ++drawCalls)
      glDrawElements(GL_TRIANGLES, static_cast<int>(std::min(atOnce, end - first) * 6), GL_UNSIGNED_INT,
                     reinterpret_cast<const void*>(first * 6 * sizeof(uint32_t)));
  }
}

Picture Gpu::Read(const Target& target) {
  Picture picture(static_cast<int>(target.area.size.x), static_cast<int>(target.area.size.y));
  if (!isOpen) return picture;
  Enter(target);
  glReadPixels(static_cast<int>(target.area.min.x), static_cast<int>(target.area.min.y), picture.width, picture.height,
               GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  auto row = [&](int y) { return picture.pixels.begin() + static_cast<long>(y) * picture.width; };
  if (!target.texture)
    for (int y = 0; y < picture.height / 2; ++y) std::swap_ranges(row(y), row(y + 1), row(picture.height - 1 - y));
  for (ByteColor& pixel : picture.pixels) pixel.a = 255;
  return picture;
}

}  // namespace engine
