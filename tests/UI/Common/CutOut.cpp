// What players touch and read keeps clear of the display's cut-out, on whichever side it is.
#include "Classes/Logic/Game/Configuration.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "engine/ScrollView.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr int CutOut = 60, Frame = 3;  // a frame's line may touch it
static const std::set<std::string> NotForPlayers{"BPInfoFrame", "MapEdit", "TestGameFrame", "TestGameShow"};

static bool isNeeded(const D_Control& control) {
    const auto* label = dynamic_cast<const D_Label*>(&control);
    return control.IsFrameEnable() && (label ? !label->GetText().empty() : control.IsTouchEnable());
}

// What is wider than half the window is a ground. Maps and lists can be dragged sideways.
static void findHidden(Node& node, std::set<std::string>& hidden) {
    if (!node.isVisible()) return;
    const auto* view = dynamic_cast<ScrollView*>(&node);
    if (view && view->getDirection() != ScrollView::Direction::Vertical) return;
    const auto* control = dynamic_cast<D_Control*>(&node);
    const float window = D_UI::GetScreenSize().width;
    if (control && isNeeded(*control) && control->_width() < window / 2) {
        // A text may be much shorter than its label.
        const float width = float(control->_width()), in = dynamic_cast<const D_Label*>(control) ? width / 2 : 0;
        const float left = node.toWorld({in, 0}).x, right = node.toWorld({width - in, 0}).x;
        if (left < CutOut - Frame || right > window - CutOut + Frame) hidden.insert(control->GetName());
    }
    for (Node* child : node.getChildren()) findHidden(*child, hidden);
}

// In Arabic what stood at the left stands at the right.
struct CutOuts : testing::TestWithParam<u8> {};
INSTANTIATE_TEST_SUITE_P(Languages, CutOuts, testing::Values(2, 15));

TEST_P(CutOuts, HideNothingThatIsNeeded) {
    g_Lang = GetParam();
    Game game;
    game.enterCity();
    g_biPoneSreenOffset = CutOut;
    D_UI::m_pThis->SetScreenOffset(CutOut, CutOut);
    for (const std::string& screen : shots::screens()) {
        if (NotForPlayers.contains(screen)) continue;
        shots::open(screen);
        game.run(0.5f);  // some slide in
        std::set<std::string> hidden;
        findHidden(*Director::instance()->getRunningScene(), hidden);
        EXPECT_EQ(hidden, std::set<std::string>()) << screen;
        shots::close(screen);
        game.run(0.2f);
    }
}
