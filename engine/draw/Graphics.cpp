/*
 * Turns lists of corners and draw calls into OpenGL work for one picture at a time. Begin()
 * uploads all corners and indices; if masks are needed, BeginSheet() and DrawShape() then fill the
 * sheet, BeginPicture() goes back to the screen, Draw() puts the calls on it and End() lets go of
 * the state. The order matters: the sheet must be filled before anything looks a shape up in it,
 * and BeginPicture() undoes the framebuffer and colour mask that the shapes leave behind. Programs
 * are made on demand by Use(), one for each kind and number of textures, and forgotten together
 * with the other names when the window reports another context.
 */
#include "engine/draw/Graphics.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <stdexcept>
#include <string>

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Window.h"

namespace engine {

namespace {

// The locations 0 to 4 must match the attributes set up in MakeAgain(). `slot` is flat because
// whole numbers can't be interpolated between corners.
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

// Throws with the driver's own message, of which at most 1023 characters are kept, so a program is
// never linked from a shader that failed here.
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

// Pictures take the units 0 to 7, so this is 8, and binding pictures never displaces the sheet.
constexpr GLint sheetSlot = Graphics::texturesAtOnce;  // the texture unit after those of the pictures

}  // namespace

// All colours are multiplied by alpha: `color` carries the tint, less what the flash takes, and an alpha that
// additive sprites leave at 0; `mixed` carries the flash, and in its alpha how grey the picture is.
std::string Graphics::FragmentShader(size_t textureCount, Kind kind) {
    std::string text = "#version 300 es\nprecision mediump float;\nuniform lowp sampler2D textures[" +
                       std::to_string(textureCount) + R"(];
in highp vec2 uv;
in lowp vec4 color;
in lowp vec4 mixed;
flat in lowp uint slot;
out lowp vec4 result;
lowp vec4 Texel() {
)";
    // GLSL ES 3.00 lets an array of samplers be indexed by constants only, hence a chain of
    // comparisons instead of textures[slot]. With two textures it tests for 0 and otherwise takes
    // 1.
    for (size_t i = 0; i + 1 < textureCount; ++i)
        text += "    if (slot == " + std::to_string(i) + "u) return texture(textures[" + std::to_string(i) +
                "], uv);\n";
    // The last texture is taken without a test, so that every path returns something. There must
    // be at least one texture, as the count less one is used here.
    text += "    return texture(textures[" + std::to_string(textureCount - 1) + "], uv);\n}\n";
    // The same value goes into all four channels, and the colour mask in DrawShape() lets one of
    // them through. Alpha must carry it too, because blending uses it: overlapping parts of 0.5
    // and 0.5 add up to 0.75, not 1.
    if (kind == Kind::Shape) return text + "void main() { result = vec4(Texel().a * color.a); }\n";
    // Beyond the known part a shape counts as 0, so a neighbour on the sheet is never read by
    // mistake. The level is given outright because an ordinary lookup inside a condition has no
    // defined derivatives.
    if (kind == Kind::Cut)  // each channel counts as `times` and `plus` say; they are all multiplied
        text += R"(
uniform lowp sampler2D sheet;
uniform highp vec3 toSheet;
uniform highp vec4 known;
uniform lowp vec4 times;
uniform lowp vec4 plus;
lowp float Shapes() {
    highp vec2 at = gl_FragCoord.xy * toSheet.z + toSheet.xy;
    bool isKnown = all(greaterThan(at, known.xy)) && all(lessThan(at, known.zw));
    lowp vec4 shapes = (isKnown ? textureLod(sheet, at, 0.0) : vec4(0.0)) * times + plus;
    return shapes.r * shapes.g * shapes.b * shapes.a;
}
)";
    // At full grey a pixel keeps only its brightness, with 0.62 of it in red, 0.5 in green and all
    // in blue. The flash is multiplied by the texel's alpha, so it stays within the picture's
    // outline. Since colours already contain alpha, Shapes() has to scale all four channels.
    return text + R"(void main() {
    lowp vec4 texel = Texel();
    lowp vec3 tinted = texel.rgb * color.rgb;
    tinted = mix(tinted, dot(tinted, vec3(0.3, 0.59, 0.11)) * vec3(0.62, 0.5, 1.0), mixed.a);
    result = vec4(tinted + texel.a * mixed.rgb, texel.a * color.a))" +
           (kind == Kind::Cut ? " * Shapes();\n}\n" : ";\n}\n");
}

// The old names are dropped without being deleted, as they mean nothing in the new context. A
// sheetSide of 0 makes BeginSheet() create its texture and framebuffer anew, and `made` starts
// over so that the programs are prepared again.
void Graphics::MakeAgain() {
    contextNumber = window.ContextNumber();
    programs = {};
    made = 0;
    sheetSide = 0;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The vertex array remembers this binding, which is why Begin() doesn't repeat it. It does not
    // remember GL_ARRAY_BUFFER, which Begin() has to bind itself.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, place)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, uv)));
    // Colours are four bytes each, and GL_TRUE turns 0 to 255 into 0 to 1 for the shader.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, mix)));
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, texture)));
    for (GLuint i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
}

// Leaves the program current, so uniforms may be set right after it. The reference points into
// `programs` and its contents are reset by MakeAgain().
const Graphics::Program& Graphics::Use(size_t textureCount, Kind kind) {
    Program& program = programs[static_cast<size_t>(kind)][textureCount];
    if (!program.name) {
        const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexShader);
        const GLuint fragment = Compile(GL_FRAGMENT_SHADER, FragmentShader(textureCount, kind));
        program.name = glCreateProgram();
        glAttachShader(program.name, vertex);
        glAttachShader(program.name, fragment);
        glLinkProgram(program.name);
        // Attached shaders are only marked here and live on until their program goes.
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        // A uniform that this kind doesn't have gives -1, and OpenGL silently ignores values set
        // at -1. So all kinds can share this code.
        const auto find = [&](const std::string& uniform) {
            return glGetUniformLocation(program.name, uniform.c_str());
        };
        program.toClip = find("toClip"), program.toSheet = find("toSheet"), program.known = find("known");
        program.times = find("times"), program.plus = find("plus");
        glUseProgram(program.name);
        // Samplers keep their units for as long as the program exists, so this is done once. It
        // needs the program to be current, hence the call above.
        for (GLint i = 0; i < static_cast<GLint>(textureCount); ++i)
            glUniform1i(find("textures[" + std::to_string(i) + "]"), i);
        glUniform1i(find("sheet"), sheetSlot);
    }
    glUseProgram(program.name);
    return program;
}

void Graphics::MakeOneMore() {
    if (made == programs.size() * texturesAtOnce) return;
    // Goes through the three kinds for one texture, then for two and so on: 0 is Plain with one
    // texture, 2 is Shape with one, 3 is Plain with two, and 23, the last, is Shape with eight.
    Use(made / programs.size() + 1, static_cast<Kind>(made % programs.size()));
    ++made;
}

void Graphics::Begin(Vec2 screenSize, std::span<const Vertex> vertices, std::span<const uint32_t> indices) {
    // Comes first, as every name used below would belong to the lost context.
    if (contextNumber != window.ContextNumber()) MakeAgain();
    MakeOneMore();
    screen = screenSize;
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendEquation(GL_FUNC_ADD);
    // Fits colours that are already multiplied by alpha. A sprite whose alpha is 0 leaves what is
    // behind it whole and is simply added.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
}

void Graphics::BeginSheet(const Sheet& used) {
    sheet = used;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &screenBuffer);  // not on every device 0
    glActiveTexture(GL_TEXTURE0 + sheetSlot);
    // The texture only grows, so it may be larger than the sheet asked for. That does no harm,
    // since places on the sheet are in pixels and are divided by the texture's real side.
    if (sheetSide < sheet.side) {
        if (sheetSide == 0) {
            glGenTextures(1, &sheetTexture);
            glGenFramebuffers(1, &sheetBuffer);
        }
        sheetSide = sheet.side;
        glBindTexture(GL_TEXTURE_2D, sheetTexture);
        // The default filter expects smaller levels, and without them the texture would be
        // incomplete and read as black.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, sheetSide, sheetSide, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glBindFramebuffer(GL_FRAMEBUFFER, sheetBuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, sheetTexture, 0);
    }
    glBindTexture(GL_TEXTURE_2D, 0);  // while it is drawn on
    glBindFramebuffer(GL_FRAMEBUFFER, sheetBuffer);
    glViewport(0, 0, sheetSide, sheetSide);
    // A scissor left from an earlier draw would limit the clearing as well.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Graphics::DrawShape(const Call& call, const Cut& cut, int depth) {
    // There are four channels, so a shape deeper than that is left out, and Draw() ignores it
    // likewise.
    if (depth > Cut::deepest) return;
    // Depth 1 writes red only, 2 green, 3 blue and 4 alpha, so nested shapes can share the same
    // place on the sheet.
    const auto channel = [&](int number) { return static_cast<GLboolean>(depth == number); };
    glColorMask(channel(1), channel(2), channel(3), channel(4));
    Call there = call;
    // Without this limit a shape that reaches beyond its cut would spill over its neighbours on
    // the sheet.
    if (!there.clip) there.clip = cut.screen;
    there.clip->min = {std::max(there.clip->min.x, cut.screen.min.x),
                       std::max(there.clip->min.y, cut.screen.min.y)};
    there.clip->max = {std::min(there.clip->max.x, cut.screen.max.x),
                       std::min(there.clip->max.y, cut.screen.max.y)};
    // Brings the cut's lower left corner to its place on the sheet. With a corner at x = 100, a
    // scale of 0.5 and a place of 10, the move is -40, and 100 * 0.5 - 40 gives 10.
    const Vec2 move = cut.sheet - cut.screen.min * sheet.scale;
    const auto side = static_cast<float>(sheetSide);
    Draw(Use(call.textures.size(), Kind::Shape), there, {sheet.scale, 0, 0, sheet.scale, move.x, move.y},
         {side, side});
}

void Graphics::BeginPicture(Color background) {
    if (sheetSide > 0) {
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screenBuffer));
        // DrawShape() leaves one channel open at most, and the clearing below obeys the mask too.
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glActiveTexture(GL_TEXTURE0 + sheetSlot);
        glBindTexture(GL_TEXTURE_2D, sheetTexture);
    }
    glViewport(0, 0, static_cast<GLsizei>(screen.x), static_cast<GLsizei>(screen.y));
    glDisable(GL_SCISSOR_TEST);
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Graphics::Draw(const Call& call, const Cut& cut) {
    const Program& program = Use(call.textures.size(), cut.depth > 0 ? Kind::Cut : Kind::Plain);
    if (cut.depth > 0) {
        const auto side = static_cast<float>(sheetSide);
        const Vec2 size = cut.screen.Size() * sheet.scale, move = cut.sheet - cut.screen.min * sheet.scale;
        // The shader computes (pixel * scale + move) / side, the same mapping as in DrawShape(),
        // but in shares of the texture.
        glUniform3f(program.toSheet, move.x / side, move.y / side, sheet.scale / side);
        glUniform4f(program.known, cut.sheet.x / side, cut.sheet.y / side, (cut.sheet.x + size.x) / side,
                    (cut.sheet.y + size.y) / side);
        // Unused channels become 0 * shape + 1 and don't change the product. For two shapes and
        // `outside`, times is {1, -1, 0, 0} and plus {0, 1, 1, 1}, which gives red * (1 - green).
        float times[4] = {}, plus[4] = {1, 1, 1, 1};
        const int depth = std::min(cut.depth, Cut::deepest);
        for (int i = 0; i < depth; ++i) times[i] = 1, plus[i] = 0;
        // Where the cut is deeper than the channels go, the innermost shape isn't on the sheet,
        // and turning the fourth around instead would invert the wrong one.
        if (cut.outside && cut.depth == depth) times[depth - 1] = -1, plus[depth - 1] = 1;
        glUniform4fv(program.times, 1, times);
        glUniform4fv(program.plus, 1, plus);
    }
    Draw(program, call, {}, screen);
}

void Graphics::Draw(const Program& program, const Call& call, const Affine& toTarget, Vec2 targetSize) {
    const Affine place = toTarget * call.toScreen;
    // Pixels run from 0 to the size, clip space from -1 to 1: at a width of 1080, x = 540 becomes
    // 540 * 2 / 1080 - 1 = 0.
    const float x = 2 / targetSize.x, y = 2 / targetSize.y;
    const float toClip[6] = {place.a * x, place.b * y,      place.c * x,
                             place.d * y, place.tx * x - 1, place.ty * y - 1};
    glUniformMatrix3x2fv(program.toClip, 1, GL_FALSE, toClip);
    if (call.clip) {
        // Edges are rounded, not sizes, so clips that touch share an edge without gap or overlap:
        // 10.4 to 20.6 becomes 10 to 21. The size is kept from going below 0, which OpenGL would
        // refuse.
        const auto whole = [](float v, float most) {
            return static_cast<GLint>(std::lround(std::clamp(v, 0.0f, most)));
        };
        const Vec2 min = toTarget * call.clip->min, max = toTarget * call.clip->max;
        const GLint left = whole(min.x, targetSize.x), bottom = whole(min.y, targetSize.y);
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, std::max(0, whole(max.x, targetSize.x) - left),
                  std::max(0, whole(max.y, targetSize.y) - bottom));
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    for (size_t i = 0; i < call.textures.size(); ++i) {
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(i));
        call.textures[i]->Bind();
    }
    // With an index buffer bound, the pointer is an offset in bytes, and each index has four.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t{call.firstIndex} * 4));
}

void Graphics::End() {
    glDisable(GL_SCISSOR_TEST);
    // Otherwise an index buffer bound by other code would end up in our vertex array.
    glBindVertexArray(0);
}

// Reads whatever framebuffer is bound. OpenGL's rows begin at the bottom, so they are copied in
// reverse: of four rows, the last becomes the first.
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
