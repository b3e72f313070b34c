#include "engine/draw/Graphics.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <stdexcept>
#include <string>

#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/input/Window.h"

namespace engine {

namespace {

const char* const vertexShader = R"(#version 300 es
uniform highp mat3x2 toClip;
layout(location = 0) in highp vec2 place;
layout(location = 1) in highp vec2 uvIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in vec4 mixIn;
layout(location = 4) in uint textureIn;
out highp vec2 uv;
out lowp vec4 color;
out lowp vec4 mixed;
flat out lowp uint slot;
void main() {
    gl_Position = vec4(toClip * vec3(place, 1.0), 0.0, 1.0);
    uv = uvIn;
    color = colorIn;
    mixed = mixIn;
    slot = textureIn;
}
)";

// All colours are multiplied by alpha: `color` carries the tint, less what the flash takes, and an alpha that
// additive sprites leave at 0; `mixed` carries the flash, and in its alpha how grey the picture is.
std::string FragmentShader(size_t textureCount, bool mask) {
    std::string text = "#version 300 es\nprecision mediump float;\nuniform lowp sampler2D textures[" +
                       std::to_string(textureCount) + R"(];
in highp vec2 uv;
in lowp vec4 color;
in lowp vec4 mixed;
flat in lowp uint slot;
out lowp vec4 result;
lowp vec4 Texel() {
)";
    for (size_t i = 0; i + 1 < textureCount; ++i)
        text += "    if (slot == " + std::to_string(i) + "u) return texture(textures[" + std::to_string(i) +
                "], uv);\n";
    text += "    return texture(textures[" + std::to_string(textureCount - 1) + R"(], uv);
}
void main() {
    lowp vec4 texel = Texel();
)";
    text += mask ? "    if (texel.a * color.a < 0.5) discard;\n    result = vec4(0.0);\n}\n"
                 : R"(    lowp vec3 tinted = texel.rgb * color.rgb;
    tinted = mix(tinted, vec3(dot(tinted, vec3(0.3, 0.59, 0.11))), mixed.a);
    result = vec4(tinted + texel.a * mixed.rgb, texel.a * color.a);
}
)";
    return text;
}

GLuint Compile(GLenum kind, const std::string& text) {
    const GLuint shader = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char message[1024] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("the sprite shader does not compile here: ") + message);
}

}  // namespace

void Graphics::MakeAgain() {
    contextNumber = window.ContextNumber();
    programs = {};
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, place)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, mix)));
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, texture)));
    for (GLuint i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
}

const Graphics::Program& Graphics::Use(size_t textureCount, bool mask) {
    Program& program = programs[mask][textureCount];
    if (!program.name) {
        const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexShader);
        const GLuint fragment = Compile(GL_FRAGMENT_SHADER, FragmentShader(textureCount, mask));
        program.name = glCreateProgram();
        glAttachShader(program.name, vertex);
        glAttachShader(program.name, fragment);
        glLinkProgram(program.name);
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        program.toClip = glGetUniformLocation(program.name, "toClip");
        glUseProgram(program.name);
        for (GLint i = 0; i < static_cast<GLint>(textureCount); ++i)
            glUniform1i(glGetUniformLocation(program.name, ("textures[" + std::to_string(i) + "]").c_str()),
                        i);
    }
    glUseProgram(program.name);
    return program;
}

void Graphics::Begin(Vec2 screenSize, Color background, std::span<const Vertex> vertices,
                     std::span<const uint32_t> indices) {
    if (contextNumber != window.ContextNumber()) MakeAgain();
    screen = screenSize;
    tested = everywhere;
    glViewport(0, 0, static_cast<GLsizei>(screen.x), static_cast<GLsizei>(screen.y));
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendEquation(GL_FUNC_ADD);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
}

void Graphics::ClearMasks() {
    glDisable(GL_SCISSOR_TEST);
    glStencilMask(0xff);
    glClear(GL_STENCIL_BUFFER_BIT);
}

void Graphics::Test(int maskLevel) { tested = maskLevel; }

void Graphics::Draw(const Affine& toScreen, const std::optional<Rect>& clip,
                    std::span<Texture* const> textures, uint32_t firstIndex, uint32_t count, int maskLevel) {
    const Program& program = Use(textures.size(), maskLevel > 0);
    const float x = 2 / screen.x, y = 2 / screen.y;
    const float toClip[6] = {toScreen.a * x, toScreen.b * y,      toScreen.c * x,
                             toScreen.d * y, toScreen.tx * x - 1, toScreen.ty * y - 1};
    glUniformMatrix3x2fv(program.toClip, 1, GL_FALSE, toClip);

    if (clip) {
        const auto whole = [](float v, float most) {
            return static_cast<GLint>(std::lround(std::clamp(v, 0.0f, most)));
        };
        const GLint left = whole(clip->min.x, screen.x), bottom = whole(clip->min.y, screen.y);
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, std::max(0, whole(clip->max.x, screen.x) - left),
                  std::max(0, whole(clip->max.y, screen.y) - bottom));
    } else {
        glDisable(GL_SCISSOR_TEST);
    }

    if (maskLevel > 0) {
        glEnable(GL_STENCIL_TEST);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        glStencilFunc(GL_EQUAL, maskLevel - 1, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    } else if (tested == everywhere) {
        glDisable(GL_STENCIL_TEST);
    } else {
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_EQUAL, tested, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    }

    for (size_t i = 0; i < textures.size(); ++i) {
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(i));
        textures[i]->Bind();
    }
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t{firstIndex} * 4));
    if (maskLevel > 0) glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

void Graphics::End() {
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glBindVertexArray(0);
}

Image Graphics::Read(Vec2 screenSize) const {
    Image image(static_cast<int>(screenSize.x), static_cast<int>(screenSize.y));
    Image upsideDown(image.width, image.height);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    for (int y = 0; y < image.height; ++y)
        std::copy_n(upsideDown.At(0, image.height - 1 - y), static_cast<size_t>(image.width) * 4,
                    image.At(0, y));
    for (size_t i = 3; i < image.pixels.size(); i += 4)
        image.pixels[i] = 255;  // a screen is never transparent
    return image;
}

}  // namespace engine
