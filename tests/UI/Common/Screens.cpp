// Every screen that there is, opened in the running game.
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "desktop/Shots.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

static std::string s_missing;

static void noteMissing(const char* line) {
    if (strstr(line, "no such control")) s_missing += std::string(line) + "\n";
}

static bool tellsSomething(Node& node) {
    if (!node.isVisible()) return false;
    const auto* label = dynamic_cast<D_Label*>(&node);
    if (label ? !label->GetText().empty() && label->_width() > 0 : bool(dynamic_cast<D_Image*>(&node))) return true;
    return std::ranges::any_of(node.getChildren(), [](Node* child) { return tellsSomething(*child); });
}

// Buttons without a word or a picture, and pictures that nobody has drawn.
static void findUnfinished(Node& node, std::set<std::string>& unfinished) {
    if (!node.isVisible()) return;
    const auto* control = dynamic_cast<D_Control*>(&node);
    if (control && control->GetBackgroundFile().starts_with("ui/res/btn/") && !tellsSomething(*node.getParent())) {
        const auto* around = dynamic_cast<D_Control*>(node.getParent());
        unfinished.insert((around ? around->GetName() + "." : "") + control->GetName());
    }
    const auto* image = dynamic_cast<D_Image*>(&node);
    if (image && image->GetImageType() == Img_File && !image->GetImageName().empty() &&
        !Files::instance()->exists(image->GetImageName()))
        unfinished.insert(image->GetImageName());
    for (Node* child : node.getChildren()) findUnfinished(*child, unfinished);
}

TEST(Screens, FindTheirControlsAndShowWhatTheyAreFor) {
    captureLog(noteMissing);
    Game game;
    game.enterCity();
    for (const std::string& screen : shots::screens()) {
        EXPECT_TRUE(shots::open(screen)) << screen;
        game.run(0.2f);
        std::set<std::string> unfinished;
        findUnfinished(*Director::instance()->getRunningScene(), unfinished);
        EXPECT_EQ(unfinished, std::set<std::string>()) << screen;
        shots::close(screen);
        game.run(0.3f);
    }
    EXPECT_EQ(s_missing, "");
}

static size_t countNodes(Node* node) {
    size_t count = 1;
    for (Node* child : node->getChildren()) count += countNodes(child);
    return count;
}

struct Held {
    size_t nodes = countNodes(Director::instance()->getRunningScene());
    size_t textures = TextureCache::instance()->size();
    int listeners = NC::CmdMgr::GetInstance().CountListeners();
    // Whoever walks through the city meanwhile holds a few textures of his own; a screen that kept one each time would
    // hold 25. What was said before may have faded.
    bool isNoMoreThan(const Held& other) const {
        constexpr size_t OfPassersBy = 10;
        return nodes <= other.nodes && listeners <= other.listeners && textures < other.textures + OfPassersBy;
    }
    // What a screen keeps each time, or every other time, shows after a few.
    bool isLike(const Held& other) const { return isNoMoreThan(other) && textures <= other.textures + 1; }
    friend void PrintTo(const Held& held, std::ostream* out) {
        *out << held.nodes << " nodes, " << held.textures << " textures, " << held.listeners << " listeners";
    }
};

// Opening hundreds of screens again and again takes minutes: eight processes share them.
struct EighthOfTheScreens : testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Screens, EighthOfTheScreens, testing::Range(0, 8));

TEST_P(EighthOfTheScreens, LeavesNothingBehind) {
    Game game;
    game.enterCity();
    GameAIManager::Instance()->terminateAI();  // the city's people come and go
    game.run(3);                               // the messages of the start have faded
    const auto openAndClose = [&](const std::string& screen, int times) {
        while (times--) {
            shots::open(screen);
            shots::close(screen);
            drainAutoreleased();
        }
        game.step();
        TextureCache::instance()->removeUnused();
        return Held();
    };
    const std::vector<std::string> screens = shots::screens();
    for (size_t i = size_t(GetParam()); i < screens.size(); i += 8) {
        const std::string& screen = screens[i];
        const auto start = std::chrono::steady_clock::now();
        openAndClose(screen, 2);
        const bool waits = std::chrono::steady_clock::now() - start > std::chrono::milliseconds(400);  // for answers
        game.run(1.1f);  // what it has set going in the city shows within a second
        // Something new in the city stands there once; what a screen leaves behind grows each time.
        Held before, after;
        for (int rounds = 0; rounds < 3; ++rounds) {
            before = openAndClose(screen, 1);
            after = openAndClose(screen, waits ? 3 : 5);
            if (after.isLike(before)) break;
            if (!waits) after = openAndClose(screen, 20);
            for (int seconds = 0; seconds < 6 && !after.isNoMoreThan(before); ++seconds) {
                game.run(1);  // what was said meanwhile fades
                after = Held();
            }
            if (after.isNoMoreThan(before)) break;
        }
        EXPECT_TRUE(after.isNoMoreThan(before))
            << screen << ": " << testing::PrintToString(before) << ", then " << testing::PrintToString(after);
    }
}

// Three minutes of sleep make the player, his heroes and his city anew.
TEST_P(EighthOfTheScreens, OpensAgainAfterALogin) {
    Game game;
    game.enterCity();
    const std::vector<std::string> screens = shots::screens();
    for (int login = 0; login < 2; ++login) {
        for (size_t i = size_t(GetParam()); i < screens.size(); i += 8) {
            shots::open(screens[i]);
            game.run(0.1f);
            shots::close(screens[i]);
        }
        game.run(0.5f);
        game.step(180);
        game.enterCity();
        game.run(1);
        for (const NC::Event<>& event : {HeroAnswered, PrivilegesChanged, SoldiersChanged, DayBegun, PetTalentAnswered})
            NC::Notify(event);  // nobody of before may hear it
        for (bool animated : {false, true}) NC::Notify(HeroChanged, animated);
        game.run(0.2f);
    }
}
