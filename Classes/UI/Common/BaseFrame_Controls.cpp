/*
 * Gives screens their shared controls: tab groups, check boxes, red dots, double-click checks,
 * scrolling text and effects. Parts are found by child name, with other names tried for layouts
 * that differ. Much of the state stands in the controls themselves: visibility tells which tab or
 * box is selected, and a tag keeps the time of a click. A tab click goes through _doActionAsTabUI,
 * which switches the looks and decides whether the page's handler runs.
 */
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/KqScrollLabel.h"

using engine::Ptr;

D_Canvas* BaseFrame::_canvasAt(const At& at) { return dynamic_cast<D_Canvas*>(_at(at)); }

// Gives null for a null control and for one that isn't a canvas, so lookups can be nested without
// a check at each step.
static D_Control* child(D_Control* control, std::string_view path) {
    auto* canvas = dynamic_cast<D_Canvas*>(control);
    return canvas ? canvas->GetControl(path) : nullptr;
}

static bool isShown(D_Control* control) { return control && control->isVisible(); }

// ---- tabs

namespace {

// How the titles of the selected tab and of the others look. Both looks are taken from the tabs before the click.
class TitleLooks {
  public:
    explicit TitleLooks(const std::vector<Ptr<D_Control>>& tabs);
    void apply(D_Control* tab, bool selected) const;

  private:
    struct Look {
        // Empty until a tab in this state has been read.
        std::optional<float> y;
        bool known = false;  // from a title with a label
        engine::Color color;
        std::string font;
    };
    // Indexed by whether ImageSelected is visible: 0 for the other tabs, 1 for the selected one.
    Look m_looks[2];
};

TitleLooks::TitleLooks(const std::vector<Ptr<D_Control>>& tabs) {
    for (D_Control* tab : tabs) {
        D_Control *image = child(tab, "ImageSelected"), *title = child(tab, "CanvasTabTitle");
        // A tab without these parts ends the reading. What was read before it stays, and apply
        // uses a value only if both looks have it.
        if (!image || !title) return;
        Look& look = m_looks[image->isVisible()];
        // The height comes from the last tab read in this state, but colour and font from the
        // first one that has a label.
        look.y = title->getPositionY();
        auto* label = dynamic_cast<D_Label*>(child(title, "Label"));
        if (!label || look.known) continue;
        look.known = true;
        look.color = label->IsBmpFont() ? label->GetColor() : label->GetTTFColor();
        look.font = label->IsBmpFont() ? label->GetBmpFont() : "";
    }
}

void TitleLooks::apply(D_Control* tab, bool selected) const {
    const Look &look = m_looks[selected], &other = m_looks[!selected];
    D_Control* title = child(tab, "CanvasTabTitle");
    // With titles at 40 on the other tabs and 44 on the selected one, a tab just selected moves to
    // 44 and the one it replaces goes back to 40.
    if (title && look.y && other.y && std::abs(*look.y - *other.y) > 0.001f) title->setPositionY(*look.y);
    auto* label = dynamic_cast<D_Label*>(child(title, "Label"));
    if (!label) return;
    if (look.known && other.known && look.color != other.color)
        label->IsBmpFont() ? label->SetColor(look.color) : label->SetTTFColor(look.color);
    if (look.known && other.known && look.font != other.font) label->SetBmpFont(look.font, false, false);
    label->ReflashFont();
}

}  // namespace

// Gives the tabs one shared handler, which holds the options by value. Returns the group, or null
// if no canvas stands there.
D_Canvas* BaseFrame::_bindTabClick(At at, TabHandler click, bool again, TabLook look, D_UI_PlayAudioType sound) {
    D_Canvas* group = _canvasAt(at);
    if (!group) return nullptr;
    for (D_Control* tab : TabsOf(group))
        tab->OnClick(
            [=, this](D_Control* clicked) {
                // The click ends here if an effect is playing, or if the tab was already selected
                // and `again` is false.
                if (!_doActionAsTabUI(group, clicked, again, look)) return;
                for (D_Control* tab : TabsOf(group))
                    if (tab != clicked) Awaited::Forget(tab);  // the player may go back before that page is answered
                // Comes last, so that the page's handler finds the tabs already switched.
                if (click) click(clicked);
            },
            sound);
    return group;
}

// What a chosen tab shows, and what the others show in its place. Layouts have several names for them.
static std::pair<const char*, const char*> looksOf(D_Control* tab) {
    constexpr std::pair<const char*, const char*> Looks[] = {{"CanvasSelected", "CanvasNormal"},
                                                             {"ImageSelected", "ImageNormal"},
                                                             {"ImgSelected", "Img"},
                                                             {"ImgSelect", "ImgNormal"}};
    // The first tab decides for the whole group, and the order of Looks decides if it has several
    // of these names.
    const auto* found = std::ranges::find_if(Looks, [&](const auto& look) { return child(tab, look.first); });
    // If no name fits, the pair returned matches nothing in that tab, and _doActionAsTabUI can't
    // tell from pictures what is selected.
    return found == std::end(Looks) ? Looks[1] : *found;
}

// True: the tab was selected now, or `again` lets a click on the selected tab count.
bool BaseFrame::_doActionAsTabUI(D_Canvas* group, D_Control* clicked, bool again, const TabLook& look) {
    if (IsEffectPlaying() || !group || group->GetControls().empty()) return false;
    const std::vector<Ptr<D_Control>> tabs = TabsOf(group);
    const auto [chosen, other] = looksOf(tabs.front());
    const bool asCanvas = child(tabs.front(), "CanvasSelected");
    // Must be read before the loop, which changes the visibility that tells the two looks apart.
    const TitleLooks titles(tabs);
    bool counts = false;
    // With A selected and B clicked among A, B and C, A is switched off, B is switched on and
    // makes the click count, and C is left as it is.
    for (D_Control* tab : tabs) {
        const bool select = tab == clicked;
        D_Control *on = child(tab, chosen), *off = child(tab, other);
        // In a group with canvases, a tab that has none is passed over, and a click on it doesn't
        // count.
        if (!on && asCanvas) continue;
        // Done before the test for a change, so the normal picture is set right even on a tab that
        // keeps its state.
        if (on && off) off->setVisible(!select);
        if (on && on->isVisible() == select) {
            counts |= select && again;
            continue;
        }
        if (on) on->setVisible(select);
        if (on && !asCanvas) titles.apply(tab, select);
        // Called only for tabs that have changed, or whose state can't be read because the picture
        // is missing.
        if (look) look(tab, select);
        counts |= select;
    }
    return counts;
}

// Chooses a tab from code as if the player had clicked it. Another tab is selected first, without
// a look callback, so that the click counts even if the wanted tab was already selected and
// `again` is false.
void BaseFrame::_triggerTabClick(At at) {
    const Ptr<D_Control> tab = _at(at);
    D_Canvas* group = tab ? tab->GetCanvas() : nullptr;
    if (!group) return;
    for (D_Control* other : TabsOf(group)) {
        if (other == tab) continue;
        _doActionAsTabUI(group, other, true, {});
        break;
    }
    tab->TriggerClick();
}

void BaseFrame::_triggerTabClick(At at, size_t index) {
    D_Canvas* group = _canvasAt(at);
    // An index past the last tab does nothing.
    if (group && index < TabsOf(group).size()) _triggerTabClick(TabAt(group, index));
}

// ---- check boxes

static D_Control* tickOf(D_Control* box) {
    D_Control* tick = child(box, "ImageCross");
    return tick ? tick : child(box, "ChkTick");  // some layouts call it so
}

void BaseFrame::_bindCheckBoxClick(At at, std::function<void(D_Control* box, bool on)> click, bool on,
                                   D_UI_PlayAudioType sound) {
    D_Canvas* box = _canvasAt(at);
    if (!box) return;
    box->OnClick(
        [=](D_Control* clicked) {
            D_Control* cross = tickOf(box);
            if (!cross) return;
            // The tick is turned first, so the callback gets the new state. A box without a tick
            // never calls it.
            cross->setVisible(!cross->isVisible());
            if (click) click(clicked, cross->isVisible());
        },
        sound);
    // Sets the first state without calling the callback.
    _setCheckBoxSelected(box, on);
}

void BaseFrame::_setCheckBoxSelected(At box, bool on) {
    if (D_Control* cross = tickOf(_at(box))) cross->setVisible(on);
}

// A missing box or tick reads as not selected.
bool BaseFrame::_isCheckBoxSelected(At box) { return isShown(tickOf(_at(box))); }

// ---- red dots

bool BaseFrame::_refreshRedTip(At at, int count, int most) {
    // Three names are tried in turn, and under the last one the number's label has another name
    // too. False means that the control has no dot at all.
    D_Control* tip = child(_at(at), "CanvasRedTip");
    if (!tip) tip = child(_at(at), "RedTip");  // some layouts call it so
    const char* number = tip ? "Label" : "NumLabel";
    if (!tip) tip = child(_at(at), "NumCanvas");
    if (!tip) return false;
    // A negative count shows the dot without a number, and 0 hides it.
    tip->setVisible(count != 0);
    auto* label = dynamic_cast<D_Label*>(child(tip, number));
    if (!label || !count) return true;
    constexpr size_t Room = 7;
    // With `most` at 99, a count of 99 reads 99 and 120 reads 99+. A `most` below 1 sets no limit.
    const std::string text = count < 0                   ? ""
                             : most >= 1 && count > most ? std::to_string(most) + "+"
                                                         : std::to_string(count);
    label->SetText(text.substr(0, Room));
    return true;
}

// ---- double clicks. The time of the last click stands in the tag of the button's picture.

static D_Control* clickMemory(D_Control* button) {
    // _setButtonClicked and _isButtonClicked both ask here, since they must use the same picture's
    // tag.
    D_Control* picture = child(button, "ImageBg");
    return picture ? picture : child(button, "Image");
}

static int serverSeconds() { return int(ServerNow()); }

void BaseFrame::_setButtonClicked(D_Control* button) {
    if (D_Control* memory = clickMemory(button)) memory->setTag(serverSeconds());
}

bool BaseFrame::_isButtonClicked(D_Control* button, float seconds) {
    D_Control* memory = clickMemory(button);
    // After a click at second 100 and with `seconds` at 1, a click at 101 is a double click and
    // one at 102 isn't. A button without a picture never has one.
    return memory && serverSeconds() - memory->getTag() <= seconds;
}

// Shows the text in a scroll label made from the plain one. The first call creates it and later
// calls only change its text; the arrows are shown only if there is something to scroll.
void BaseFrame::ScrollText(std::string_view path, const std::string& text) {
    auto* label = Get<D_Label>(path);
    if (!label) return;
    D_Canvas* canvas = label->GetCanvas();
    // For a label named Desc this is ScrollDesc, the name looked up below before another scroll
    // label is made.
    const std::string name = "Scroll" + label->GetName();
    D_Control *up = canvas->GetControl("UpSignImg"), *down = canvas->GetControl("DownSignImg");
    // Tried only while neither arrow is found, and a pair is taken only if both its parts exist.
    for (const auto& [forward, back] : {std::pair("Up", "Down"), {"DownSign", "UpSign"}})  // some layouts call them so
        if (!up && !down && canvas->GetControl(forward) && canvas->GetControl(back)) {
            up = canvas->GetControl(forward);
            down = canvas->GetControl(back);
        }
    if (!up && !down) {  // or have them beside the canvas
        up = GetControl("UpSignImg");
        down = GetControl("DownSignImg");
    }
    auto* scroll = dynamic_cast<KqScrollLabel*>(canvas->GetControl(name));
    if (!scroll) scroll = label->CreateScrollLabel(name, canvas, up, down);
    // The text goes in before the arrows are set, because whether the label can scroll depends on
    // it.
    scroll->SetText(text);
    for (D_Control* arrow : {up, down})
        if (arrow) arrow->setVisible(scroll->IsScrollable());
}

// The icon's tag must already hold what the pop-up is to show, as nothing else is handed over.
void BaseFrame::_IconClick(D_Control* icon) {
    SetPopFrame(ResTipInfoPopFrame::m_pThis);
    ResTipInfoPopFrame::m_pThis->Show(icon->getTag());
}

// ---- effects

void BaseFrame::SetEffectPlaying(bool playing) {
    m_effectPlaying = playing;
    // AudioManager has one flag for all screens, so the last call from any of them decides.
    AudioManager::m_pThis->screenEffect = playing;
}

// Returns -1 if there is no such control, and `done` isn't called then.
int BaseFrame::_playUIEffect(int id, At at, int slot, engine::Node* container, engine::Handler<void(int)> done) {
    D_Control* control = _at(at);
    return control ? control->PlayUIEffect(id, slot, container, done) : -1;
}

// The place in the list is the slot: ids 7 and 9 play in slots 0 and 1.
void BaseFrame::_playUIEffect(At at, const std::vector<u16>& ids) {
    for (size_t slot = 0; slot < ids.size(); ++slot) _playUIEffect(ids[slot], at, int(slot));
}

void BaseFrame::_stopUIEffect(At at, int silent) {
    if (D_Control* control = _at(at)) control->StopUIEffect(silent);
}
