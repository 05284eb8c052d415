#include "engine/graphics/Gpu.h"

#include <GLES3/gl3.h>

#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Shaders.h"

namespace engine {

namespace {

unsigned vertexBuffer = 0, indexBuffer = 0;
int drawCalls = 0;
Rect viewport;  // of the camera being drawn

void SetUpBuffers() {
  if (vertexBuffer) return;
  unsigned layout;
  glGenVertexArrays(1, &layout);
  glBindVertexArray(layout);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  auto attribute = [](unsigned index, int count, unsigned type, bool isShare, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, type, isShare, sizeof(Vertex), reinterpret_cast<void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
  attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
  attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, fill));
  attribute(4, 1, GL_FLOAT, false, offsetof(Vertex, clipBelow));
  glEnable(GL_BLEND);
}

void SetViewport(Rect area) {
  viewport = area;
  glViewport(static_cast<int>(std::lround(area.min.x)), static_cast<int>(std::lround(area.min.y)),
             static_cast<int>(std::lround(area.size.x)), static_cast<int>(std::lround(area.size.y)));
}

}  // namespace

void Gpu::Bind(const Texture& constTexture, int unit) {
  auto& texture = const_cast<Texture&>(constTexture);
  glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
  if (texture.handle) {
    glBindTexture(GL_TEXTURE_2D, texture.handle);
    return;
  }
  glGenTextures(1, &texture.handle);
  glBindTexture(GL_TEXTURE_2D, texture.handle);
  std::vector<ByteColor> pixels = texture.picture.pixels;
  for (ByteColor& p : pixels) {  // premultiplied
    p.r = static_cast<uint8_t>(p.r * p.a / 255);
    p.g = static_cast<uint8_t>(p.g * p.a / 255);
    p.b = static_cast<uint8_t>(p.b * p.a / 255);
  }
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               pixels.empty() ? nullptr : pixels.data());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  int wrap = pixels.empty() ? GL_CLAMP_TO_EDGE : GL_REPEAT;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void Gpu::Target(RenderTexture& texture) {
  if (!texture.frame) {
    Bind(texture, 0);
    glGenFramebuffers(1, &texture.frame);
    glBindFramebuffer(GL_FRAMEBUFFER, texture.frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.handle, 0);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, texture.frame);
  SetViewport({{0, 0}, {static_cast<float>(texture.Width()), static_cast<float>(texture.Height())}});
}

void Gpu::Forget(Texture& texture) {
  if (texture.handle && Window::IsOpen()) glDeleteTextures(1, &texture.handle);
  texture.handle = 0;
}

void Gpu::Forget(RenderTexture& texture) {
  if (texture.frame && Window::IsOpen()) glDeleteFramebuffers(1, &texture.frame);
  texture.frame = 0;
}

void Gpu::DrawFrame() {
  if (!Window::IsOpen()) return;
  SetUpBuffers();
  drawCalls = 0;
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);  // the bars beside the phone's screen
  for (const Camera* camera : Camera::All()) DrawCamera(*camera);
}

void Gpu::DrawCamera(const Camera& camera) {
  if (camera.target) {
    Target(*camera.target);
  } else {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    SetViewport(Window::PhoneArea());
  }
  if (camera.clear == Camera::Clear::ToColor) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(viewport.min.x), static_cast<int>(viewport.min.y),
              static_cast<int>(std::ceil(viewport.size.x)), static_cast<int>(std::ceil(viewport.size.y)));
    glClearColor(camera.background.r, camera.background.g, camera.background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
  }
  Painter painter(camera.View());
  for (const Renderer* renderer : Renderer::All())
    if (renderer->visible && (camera.layers >> renderer->object().layer & 1)) renderer->Draw(painter);
  DrawBatches(painter);
}

void Gpu::DrawBatches(const Painter& painter) {
  if (painter.Batches().empty()) return;
  static const Material plain("plain", "spriteTileMapUnlit");
  static const int mainTexture = Graphics::ValueId("_MainTex"), colorId = Graphics::ValueId("_Color");
  glBufferData(GL_ARRAY_BUFFER, static_cast<long>(painter.Vertices().size() * sizeof(Vertex)), painter.Vertices().data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(painter.Indices().size() * sizeof(uint32_t)),
               painter.Indices().data(), GL_STREAM_DRAW);
  Vector2 corner = Flat(painter.View().Min()), size = Flat(painter.View().Size());

  const ShaderProgram* program = nullptr;
  for (const Painter::Batch& batch : painter.Batches()) {
    const Material& material = batch.material ? *batch.material : plain;
    const ShaderProgram& next = ShaderProgram::Named(material.shader);
    if (&next != program) {
      program = &next;
      glUseProgram(program->handle);
      glBlendFunc(GL_ONE, program->isAdditive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
      glUniform4f(program->view, corner.x, corner.y, 2 / size.x, 2 / size.y);
      glUniform4f(program->screen, viewport.min.x, viewport.min.y, viewport.size.x, viewport.size.y);
    }
    // The renderer's own values come before its material's, and these before those that are set for all.
    const ShaderValues* sources[] = {batch.values, &material.values, &Graphics::Globals()};
    for (auto [id, place] : program->values) {
      Vector4 value = id == colorId ? Vector4(1) : Vector4(0);
      for (const ShaderValues* source : sources)
        if (source && source->Has(id)) {
          value = source->Get(id);
          break;
        }
      place.isVector ? glUniform4f(place.location, value.x, value.y, value.z, value.w)
                     : glUniform1f(place.location, value.x);
    }
    for (auto [id, unit] : program->textures) {
      if (id == mainTexture) continue;
      std::shared_ptr<const Texture> texture;
      for (const ShaderValues* source : sources)
        if (source && !texture) texture = source->GetTexture(id);
      Bind(texture ? *texture : *Texture::White(), unit);
    }
    const Texture& texture = batch.texture ? *batch.texture : *Texture::White();
    Bind(texture, program->textures.at(mainTexture));
    glUniform2f(program->textureSize, static_cast<float>(texture.Width()), static_cast<float>(texture.Height()));
    glDrawElements(GL_TRIANGLES, static_cast<int>(batch.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(batch.firstIndex * sizeof(uint32_t)));
    ++drawCalls;
  }
}

int Gpu::DrawCalls() { return drawCalls; }

Picture Gpu::Capture() {
  Rect area = Window::PhoneArea();
  Picture picture(static_cast<int>(area.size.x), static_cast<int>(area.size.y));
  Picture upsideDown = picture;
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glReadPixels(static_cast<int>(area.min.x), static_cast<int>(area.min.y), picture.width, picture.height, GL_RGBA,
               GL_UNSIGNED_BYTE, upsideDown.pixels.data());
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      picture.At(x, y) = upsideDown.At(x, picture.height - 1 - y);
      picture.At(x, y).a = 255;
    }
  return picture;
}

}  // namespace engine
