/*
 * Finds what a finger could touch now. The scene is walked from the root, which gathers controls
 * that take touches and things on the map; then each control whose middle lies outside the window
 * or under a later control is dropped. The rest get names from their parents' names, by which
 * steps find them again.
 */
#include "tests/chance/Sight.h"

#include "Classes/UI/Guide/GuideFrame.h"
#include "engine/Director.h"
#include "map/INode.h"
#include "tests/support/Finger.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_UI.h"

using engine::Director;
using engine::Node;
using engine::Point;

namespace {

// Climbs to the root and puts each named control in front; nameless ones are skipped. Blanks and
// control characters become "_", so that a step can read the name as one word. The cast to u8
// keeps the bytes of UTF-8 letters, which may be negative as char.
std::string nameOf(D_Control* control) {
    std::string name;
    D_Control* root = control;
    for (Node* node = control; node; node = node->getParent())
        if (auto* part = dynamic_cast<D_Control*>(node)) {
            if (!part->GetName().empty()) name = part->GetName() + (name.empty() ? "" : "/") + name;
            root = part;
        }
    if (auto* canvas = dynamic_cast<D_Canvas*>(root))
        if (const D_Frame* frame = D_UI::m_pThis->FindFrame(canvas)) name = frame->GetName() + "/" + name;
    std::ranges::replace_if(
        name, [](char letter) { return u8(letter) <= ' '; }, '_');
    return name.empty() ? "?" : name;
}

// A node lies in itself too. Running out of parents gives null, hence false.
bool liesIn(const Node* node, const Node* around) {
    while (node && node != around) node = node->getParent();
    return node;
}

bool isInWindow(Point at) {
    const engine::Size window = Director::instance()->getWinSize();
    return at.x >= 0 && at.y >= 0 && at.x < window.width && at.y < window.height;
}

bool isAt(const D_Control* control, Point at) {
    engine::Touch touch;
    touch.location = touch.previous = touch.start = at;
    return control->IsVisibleEx() && control->IsTouchInRectEx(&touch);
}

bool takesTouches(const D_Control* control) {
    return control->IsTouchEnable() && control->IsEnabled() && control->IsFrameEnable() &&
           Director::instance()->touches().has(control);
}

void collect(Node* node, std::vector<D_Control*>& controls, std::vector<Point>& things) {
    // Leaving here skips all children as well, so what a hidden parent holds isn't gathered.
    if (!node->isVisible()) return;
    if (auto* control = dynamic_cast<D_Control*>(node); control && takesTouches(control)) controls.push_back(control);
    constexpr Point Above(0, 20);  // a touch that hits the ground under the thing
    if (auto* thing = dynamic_cast<INode*>(node); thing && thing->GetData())
        if (const Point at = node->toWorld(Above); isInWindow(at)) things.push_back(at);
    for (Node* child : std::vector(node->getChildren())) collect(child, controls, things);
}

}  // namespace

std::string chance::Spot::Kind() const {
    std::string kind = name;
    std::erase_if(kind, [](char letter) { return isdigit(u8(letter)); });
    return kind;
}

chance::Sight chance::look() {
    Sight sight;
    std::vector<D_Control*> controls;  // the topmost controls come last
    if (Node* scene = Director::instance()->getRunningScene()) collect(scene, controls, sight.things);
    std::map<std::string, int> numbers;
    for (size_t i = 0; i < controls.size(); ++i) {
        const Point middle = Finger::middle(controls[i]);
        // A control's own descendants don't cover it, though they come later in the list.
        const auto covers = [&](const D_Control* other) { return !liesIn(other, controls[i]) && isAt(other, middle); };
        if (!isInWindow(middle) || !isAt(controls[i], middle)) continue;
        if (std::any_of(controls.begin() + i64(i) + 1, controls.end(), covers)) continue;
        const std::string name = nameOf(controls[i]);
        // Only controls that can be reached are counted, so "#1" may be another control once the
        // first of that name is covered.
        const int number = numbers[name]++;
        sight.controls.push_back({number ? name + "#" + std::to_string(number) : name, middle});
    }
    // While the guide's hand points at something, nothing else can be touched.
    GuideFrame* guide = GuideFrame::m_pThis.Shown();
    // Added without the tests above, so the guide's target is listed even where its middle is
    // covered, possibly beside its own name.
    if (const Node* target = guide ? guide->GetTarget() : nullptr) {
        const engine::Size size = target->getContentSize();
        sight.controls.push_back({"guide", target->toWorld(Point(size.width, size.height) / 2)});
    }
    return sight;
}
