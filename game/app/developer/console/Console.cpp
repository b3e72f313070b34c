/*
 * Runs Dear ImGui inside the game's own interface. In each frame the console fits its display to
 * its box, turns the first finger into a mouse, builds the shown page between NewFrame and Render,
 * and later Draw hands the triangles to the renderer. Typed text and keys come through callbacks
 * and wait in ImGuiIO for the next frame. Pages register themselves in one sorted list, and a key
 * component beside the console opens and closes it.
 */
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"

#include <SDL.h>
#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

#include "engine/app/AtStart.h"
#include "engine/app/Options.h"
#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(Console) {}

// The list is made at its first use, so static pages in other files can register in whatever order
// those files are initialized.
static std::vector<ConsolePage>& Pages() {
    static std::vector<ConsolePage> pages;
    return pages;
}

ConsolePage::ConsolePage(const char* itsName, void (*itsDraw)()) : name(itsName), draw(itsDraw) {
    std::vector<ConsolePage>& pages = Pages();  // by their names
    // Finds the first page with a greater name and goes in before it: Options lands between Clock
    // and Waves. Only the pointer to the name is kept, so the text must outlive the list.
    const auto after = [this](const ConsolePage& page) { return std::string_view(page.name) > name; };
    pages.insert(std::ranges::find_if(pages, after), *this);
}

namespace {

// Opens and closes it, wherever the game is.
class ConsoleKey final : public Component {
    COMPONENT(ConsoleKey, Component)

  public:
    void OnFrame() override {
        Input& input = World::Current().Get<Input>();
        const bool areThree = input.Fingers().size() >= 3;
        if (areThree) input.LoseFingers();  // the game was not meant
        const bool isPressed = areThree || SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_F1];
        // Acts only in the frame in which the press begins; a key held down would otherwise open
        // and close it in turn.
        if (isPressed && !wasPressed) console->IsOpen() ? console->Close() : console->Open();
        wasPressed = isPressed;
    }
    Ref<Console> console;

  private:
    bool wasPressed = false;
};
DESCRIBE(ConsoleKey) {}

// Keeps the reference in a module of the world and not in a static, so Current makes a console for
// a world that has none yet.
struct TheConsole : Module {
    explicit TheConsole(World&) {}
    Ref<Console> console;
};

// Makes the console at the start, because the component that listens for F1 and three fingers is
// created along with it.
const AtStart byItself([] { Console::Current(); });
const AddedOption option("--console", "PAGE", "begins with that page of the console, such as Options",
                         [](const std::string& page) { Console::Current().Open(page); });

}  // namespace

Console& Console::Current() {
    Ref<Console>& console = World::Current().Get<TheConsole>().console;
    if (console) return *console;
    // Only the inner object is switched on and off. The outer one with ConsoleKey stays active, or
    // nothing would notice the key while the console is closed.
    static const Template& shape =
        Template::Define("developer/console",
                         "<object name='console'><Canvas order='900' wholeScreen='true'/><Box/><ConsoleKey/>"
                         "<object name='pages' active='false'><Box anchors='fill' size='0,0'/><Console "
                         "catchesTouches='true'/></object></object>");
    Object& made = shape.Create(&World::Current().Lasting());
    console = made.FindBelow<Console>();
    // ConsoleKey uses this reference without a test, so it has to be set before the first frame.
    made.Get<ConsoleKey>().console = console;
    return *console;
}

void Console::Open(std::string_view page) {
    if (!page.empty()) shown = page;
    isOpen = true;
    GetObject().SetActive(true);
}

void Console::Close() {
    isOpen = false;
    // A gesture cannot end while no frames come, so it is dropped here and the next opening starts
    // afresh.
    thumb = Thumb::Away;
    GetObject().SetActive(false);
}

void Console::OnCreated() {
    context = ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Without a file name Dear ImGui neither reads nor writes its window settings.
    io.IniFilename = nullptr;
    // Promises that the vertex offset of each command is respected, as Draw does; with 16-bit
    // indices a list may then hold more than 65536 vertices.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    io.ConfigInputTextCursorBlink = false;
    static constexpr struct {
        ImGuiKey_ key;
        Input::Key pressed;
    } keys[] = {
        {ImGuiKey_Enter, Input::Key::Enter},    {ImGuiKey_Backspace, Input::Key::Erase},
        {ImGuiKey_LeftArrow, Input::Key::Left}, {ImGuiKey_RightArrow, Input::Key::Right},
        {ImGuiKey_Home, Input::Key::Home},      {ImGuiKey_End, Input::Key::End},
    };
    // ImGui looks up its own keys in KeysDown through this map, so the numbers of Input::Key serve
    // as places in that array.
    for (const auto& [key, pressed] : keys) io.KeyMap[key] = static_cast<int>(pressed);
    Input& input = World::Current().Get<Input>();
    input.typed.Add(this, [this](const std::string& text) {
        if (isOpen) ImGui::GetIO().AddInputCharactersUTF8(text.c_str());
    });
    input.keyPressed.Add(this, [this](Input::Key key) {
        // No release is reported here: the key stays down until OnFrame clears them all, after the
        // page has seen it.
        if (isOpen) ImGui::GetIO().KeysDown[static_cast<int>(key)] = true;
    });
}

void Console::OnDestroyed() {
    if (context) ImGui::DestroyContext(context);
    context = nullptr;
}

// ---- its size and its letters

float Console::PixelsPerUnit() const {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->views[Renderer::Interface].PixelsPerUnit() * Canvas::pixel : 1;
}

void Console::MakeLetters(float pixels) {
    scale = pixels;
    ImGuiIO& io = ImGui::GetIO();
    io.Fonts->Clear();
    ImFontConfig config;
    // At a scale of 1.5 the letters are made 39 pixels high, so they are drawn at their true size
    // and not stretched.
    config.SizePixels = std::round(26 * scale);
    config.OversampleH = 2;
    io.Fonts->AddFontDefault(&config);
    unsigned char* coverage = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsAlpha8(&coverage, &width, &height);
    letters = std::make_shared<Texture>(width, height, coverage);

    // Begins with a fresh style, because ScaleAllSizes multiplies what it finds; a second change
    // of scale would otherwise come on top of the first.
    ImGuiStyle& style = ImGui::GetStyle() = ImGuiStyle();
    ImGui::StyleColorsDark();
    style.WindowBorderSize = 0;
    style.WindowPadding = {12, 8};
    style.FramePadding = {12, 11};
    style.ItemSpacing = {10, 9};
    style.ItemInnerSpacing = {10, 9};
    style.ScrollbarSize = 10;
    style.GrabMinSize = 34;
    style.SelectableTextAlign = {0, 0.5f};
    style.FrameRounding = 8;
    style.TabRounding = 8;
    const auto paint = [&style](ImVec4 color, std::initializer_list<int> parts) {
        for (const int part : parts) style.Colors[part] = color;
    };
    paint({0.08f, 0.06f, 0.2f, 0.94f}, {ImGuiCol_WindowBg, ImGuiCol_PopupBg});
    paint({0.24f, 0.18f, 0.48f, 1}, {ImGuiCol_Header, ImGuiCol_Button, ImGuiCol_Tab, ImGuiCol_TableHeaderBg});
    paint({0.14f, 0.11f, 0.32f, 1}, {ImGuiCol_FrameBg, ImGuiCol_FrameBgHovered, ImGuiCol_FrameBgActive});
    paint({0.3f, 0.24f, 0.58f, 1}, {ImGuiCol_HeaderHovered, ImGuiCol_ButtonHovered, ImGuiCol_TabHovered});
    paint({0.93f, 0.6f, 0.2f, 1},
          {ImGuiCol_HeaderActive, ImGuiCol_ButtonActive, ImGuiCol_TabActive, ImGuiCol_CheckMark,
           ImGuiCol_SliderGrab, ImGuiCol_SliderGrabActive, ImGuiCol_PlotLines, ImGuiCol_PlotHistogram});
    // Comes after the sizes above, which are in design units: at a scale of 1.5 the smallest grab
    // grows from 34 to 51 pixels.
    style.ScaleAllSizes(scale);
}

void Console::Fit() {
    Box& box = GetBox();
    // A share of 0.5 covers the heights from 0.5 to 1 when above, and from 0 to 0.5 when below.
    box.SetAnchors(side == Side::Above ? Anchors{{0, 1 - share}, {1, 1}} : Anchors{{0, 0}, {1, share}});
    // The box must have its new size before it is read below, or ImGui would work with the old one
    // for a frame.
    Interface::LayOutNow(box);
    // The scale begins at 0, so the first frame makes the letters, and it does so before NewFrame
    // needs them.
    if (const float pixels = PixelsPerUnit(); pixels != scale) MakeLetters(pixels);
    const Vec2 size = box.Size() * scale;
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {size.x, size.y};
    io.DeltaTime = FrameTime::realFrame;
}

// ---- fingers

// A thumb covers what it is on, and lists are long: it scrolls when it moves up or down at once, and presses
// only when it is lifted or held.
void Console::FollowThumb() {
    constexpr int framesUntilHeld = 12;
    constexpr float farEnough = 12;
    ImGuiIO& io = ImGui::GetIO();
    const Rect area = GetBox().Area();
    // From the interface into the object's own units, then into pixels from the upper left corner
    // of the box with y downwards: 20 units below the upper edge are y = 30 at a scale of 1.5.
    const auto placeOf = [&](const Finger& finger) {
        const Vec2 own = GetObject().Place().Inverse() * Interface::PlaceOf(finger);
        return Vec2(own.x - area.min.x, area.max.y - own.y) * scale;
    };
    const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
    const Finger* finger = fingers.empty() ? nullptr : &fingers[0];
    // Once the finger is gone its last place stands in, so the gesture ends where it was last
    // seen.
    const Vec2 place = finger ? placeOf(*finger) : last;
    const bool isLifted = !finger || finger->isUp;
    // The exchange happens only when there is a finger, so this is true in the first frame of a
    // touch and not again before it is lifted.
    const bool isNew = finger && !std::exchange(isTouched, true);
    isTouched = !isLifted;
    const auto point = [&](Vec2 at, bool isDown) {
        io.MousePos = {at.x, at.y};
        io.MouseDown[0] = isDown;
    };
    const Vec2 way = place - start;
    switch (thumb) {
        case Thumb::Away:
            io.MouseDown[0] = false;
            if (!isNew || !area.Contains(GetObject().Place().Inverse() * Interface::PlaceOf(*finger))) break;
            start = place;
            held = 0;
            thumb = isLifted ? Thumb::Taps : Thumb::Undecided;
            // The mouse goes there without a press, so NewFrame can find the window under it. It
            // stays at that place while the thumb scrolls.
            point(place, false);
            break;
        // At a scale of 1.5 the limit is 18 pixels: a way of (5, 20) scrolls, (20, 5) holds, and a
        // thumb at rest holds in the thirteenth frame here. The press is put at the start, so a
        // drag grips what was touched first.
        case Thumb::Undecided:
            if (isLifted)
                thumb = Thumb::Taps;
            else if (std::abs(way.y) > farEnough * scale && std::abs(way.y) > std::abs(way.x))
                thumb = Thumb::Scrolls;
            else if (std::abs(way.x) > farEnough * scale || ++held > framesUntilHeld)
                thumb = Thumb::Holds, point(start, true);
            break;
        case Thumb::Holds:
            point(place, !isLifted);
            if (isLifted) thumb = Thumb::Away;
            break;
        case Thumb::Scrolls: {
            // A window with nothing to scroll passes the movement on to its parent; if none can
            // scroll, the clamp below keeps the outermost at 0.
            ImGuiWindow* window = context->HoveredWindow;
            while (window && window->ScrollMax.y <= 0 && window->ParentWindow) window = window->ParentWindow;
            // The content goes with the thumb: 10 pixels upwards add 10 to the scroll.
            if (window)
                ImGui::SetScrollY(
                    window, std::clamp(window->Scroll.y - (place.y - last.y), 0.0f, window->ScrollMax.y));
            // Far outside the display the mouse hovers over nothing once the scrolling is done.
            if (isLifted) thumb = Thumb::Away, point({-1e9f, -1e9f}, false);
            break;
        }
        // A tap takes two frames, the press now and the release in TapEnds, because ImGui reads
        // the button once in each frame and would miss both at once.
        case Thumb::Taps:
            point(start, true);
            thumb = Thumb::TapEnds;
            break;
        case Thumb::TapEnds:
            point(start, false);
            thumb = Thumb::Away;
            break;
    }
    last = place;
}

// ---- pages

void Console::OnFrame() {
    ImGui::SetCurrentContext(context);
    Fit();
    FollowThumb();
    ImGui::NewFrame();
    ShowPages();
    ImGuiIO& io = ImGui::GetIO();
    std::ranges::fill(io.KeysDown, false);
    // The device's keyboard is called or sent away only when the wish changes, not in each frame.
    if (io.WantTextInput != wantsText) Input::ShowKeyboard(wantsText = io.WantTextInput);
    ImGui::Render();
}

void Console::ShowPages() {
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    ImGui::Begin("console", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoSavedSettings |
                     ImGuiWindowFlags_NoScrollWithMouse);
    const float button = ImGui::GetFrameHeight();
    // The rest of this frame is still built after Close, since Begin needs its End.
    if (ImGui::Button("x", {button, button})) Close();
    ImGui::SameLine();
    // From a share other than 1 it goes to the whole screen, and from there to half, not back to a
    // share given to Place.
    if (ImGui::Button(share == 1 ? "-" : "+", {button, button})) share = share == 1 ? 0.5f : 1;
    ImGui::SameLine();
    if (ImGui::Button(side == Side::Above ? "v" : "^", {button, button}))
        side = side == Side::Above ? Side::Below : Side::Above;
    ImGui::SameLine();
    ImGui::SetNextItemWidth(-1);
    if (BeginChoice("##page", shown)) {
        for (const ConsolePage& page : Pages())
            if (ImGui::Selectable(page.name, shown == page.name)) shown = page.name;
        EndChoice();
    }
    // A name that no page has, perhaps from the command line, leaves the space below the buttons
    // empty.
    const auto page = std::ranges::find(Pages(), shown, &ConsolePage::name);
    if (page != Pages().end()) {
        ImGui::BeginChild(page->name);
        // If the page fails, its child and this window are still open. The recovery closes them
        // too, so EndChild and End must not follow.
        if (!Guarded("on the page " + shown, page->draw))
            return ImGui::ErrorCheckEndFrameRecover(nullptr);  // whatever it had begun
        ImGui::EndChild();
    }
    ImGui::End();
}

// Its triangles become quads of the renderer: two that make a rectangle one, any other one with a corner
// twice.
void Console::Draw(Renderer& renderer, const DrawOrder& at) {
    if (!context) return;
    ImGui::SetCurrentContext(context);
    const ImDrawData* data = ImGui::GetDrawData();
    if (!data || !letters) return;
    const Rect area = GetBox().Area();
    // The way back from ImGui's pixels: at a scale of 1.5 the point (30, 45) lies 20 units right
    // of the left edge and 30 below the upper one.
    const Affine place = GetObject().Place() * Affine{1 / scale, 0, 0, -1 / scale, area.min.x, area.max.y};
    const Renderer::Within around = renderer.GetWithin();
    for (int i = 0; i < data->CmdListsCount; ++i) {
        const ImDrawList& list = *data->CmdLists[i];
        for (const ImDrawCmd& command : list.CmdBuffer) {
            const ImDrawIdx* index = &list.IdxBuffer[static_cast<int>(command.IdxOffset)];
            const ImDrawIdx* const end = index + command.ElemCount;
            // The indices 0 1 2, 0 2 3 are a rectangle and give the corners 0 1 2 3; a lone
            // triangle gives 0 1 2 2. The test of the length keeps it from reading beyond the
            // command.
            const auto isRectangle = [end](const ImDrawIdx* from) {
                return end - from >= 6 && from[3] == from[0] && from[4] == from[2];
            };
            auto* const picture = static_cast<Texture*>(command.TextureId);
            // MakeLetters gives the font atlas no texture id, so null means the letters. Any other
            // id is a Texture that a page has shown, and it must still be alive here.
            Texture& texture = picture ? *picture : *letters;
            size_t count = 0;
            // Quads wants the number beforehand. This loop must step just as the one below does,
            // or corner would run past what was handed out.
            for (const ImDrawIdx* at = index; at < end; at += isRectangle(at) ? 6 : 3) ++count;
            if (count == 0) continue;

            // ClipRect holds left, top, right and bottom with y downwards, so its left and bottom
            // make the lower corner.
            const Vec2 a = place * Vec2(command.ClipRect.x, command.ClipRect.w),
                       b = place * Vec2(command.ClipRect.z, command.ClipRect.y);
            Renderer::Within within = around;
            within.clip = Rect{a, b};
            renderer.SetWithin(within);
            Vertex* corner = renderer.Quads(texture, count, at).data();
            const ImDrawVert* vertices = &list.VtxBuffer[static_cast<int>(command.VtxOffset)];
            while (index < end) {
                const bool isWhole = isRectangle(index);
                const ImDrawIdx corners[] = {index[0], index[1], index[2], isWhole ? index[5] : index[2]};
                for (const ImDrawIdx number : corners) {
                    const ImDrawVert& from = vertices[number];
                    const ImVec4 color = ImGui::ColorConvertU32ToFloat4(from.col);
                    corner->place = place * Vec2(from.pos.x, from.pos.y);
                    corner->uv = {from.uv.x, from.uv.y};
                    corner->color = renderer.Tint({color.x, color.y, color.z, color.w});
                    ++corner;
                }
                index += isWhole ? 6 : 3;
            }
        }
    }
    // Each command has set its own clip, so what comes after the console gets the former one back.
    renderer.SetWithin(around);
}

}  // namespace game
