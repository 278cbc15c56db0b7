// Every screen of the game, opened in the running game.
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "desktop/studio/Shots.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "platform/NativeEntries.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

static std::string s_missing;

static void noteMissing(const char* line) {
    if (strstr(line, "no such control") || strstr(line, ": no number ")) s_missing += std::string(line) + "\n";
}

static bool tellsSomething(Node& node) {
    if (!node.isVisible()) return false;
    const auto* label = dynamic_cast<D_Label*>(&node);
    if (label ? !label->GetText().empty() && label->_width() > 0 : bool(dynamic_cast<D_Image*>(&node))) return true;
    return std::ranges::any_of(node.getChildren(), [](Node* child) { return tellsSomething(*child); });
}

// Finds buttons without a text or a picture, and pictures whose files are missing.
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
    // People who walk through the city hold a few textures. A screen that kept a texture each time would hold 25 by
    // then. Messages may have faded since the first count.
    bool isNoMoreThan(const Held& other) const {
        constexpr size_t OfPassersBy = 10;
        return nodes <= other.nodes && listeners <= other.listeners && textures < other.textures + OfPassersBy;
    }
    // After a few rounds this shows what a screen keeps each time, or every other time.
    bool isLike(const Held& other) const { return isNoMoreThan(other) && textures <= other.textures + 1; }
    friend void PrintTo(const Held& held, std::ostream* out) {
        *out << held.nodes << " nodes, " << held.textures << " textures, " << held.listeners << " listeners";
    }
};

TEST(Screens, GoWhenMemoryRunsShortUnlessTheyHoldWhatTheServerHasTold) {
    constexpr const char *Closed = "BagFrameNew", *Open = "PrivilegeFrame";
    Game game;
    game.enterCity();
    const auto show = [&](const char* screen) {
        shots::open(screen);
        game.run(0.5f);
        EXPECT_TRUE(shots::isOpen(screen)) << screen;
    };
    show(Closed);
    shots::close(Closed);
    show(Open);
    renderer::lowMemory();
    game.run(2);
    EXPECT_TRUE(Screens::Existing(Closed)) << "an open screen may lead back to it";
    shots::close(Open);
    game.run(5);
    EXPECT_FALSE(Screens::Existing(Closed));
    EXPECT_TRUE(FirstChargeFrame::m_pThis->IsOpen()) << "the server tells that at the login";
    show(Closed);
}

TEST(Screens, KeepThePopUpsOfTheirPagesWhenMemoryRunsShort) {
    Game game;
    game.enterCity();
    const auto hasPages = [](const auto& named) {
        BaseFrame* screen = named.second.existing();
        return screen && !screen->GetSubFrames().empty();
    };
    const auto told = std::ranges::find_if(Screens::All(), hasPages);  // made before the city was there, so it stays
    ASSERT_NE(told, Screens::All().end());
    BaseFrame* page = told->second.existing()->GetSubFrames()[0];
    page->SetPopFrame(ItemInfoPopFrame::m_pThis);
    Screens::Get("BagFrameNew");  // nobody needs it
    FrameManager::m_pThis->PopToMain();
    renderer::lowMemory();
    EXPECT_TRUE(game.runUntil([] { return !Screens::Existing("BagFrameNew"); }));
    EXPECT_TRUE(ItemInfoPopFrame::m_pThis.existing());
    page->Close(false);
}

TEST(Screens, GoAtALoginThoughAnActionWouldStillCallThem) {
    Game game;
    game.enterCity();
    BaseFrame* screen = Screens::Get("BagFrameNew");
    screen->Show();
    screen->Get("#CanvasSel")->runAction(act::sequence({act::delay(60), act::call(screen, &BaseFrame::LoadFrame)}));
    screen->Close(false);
    const Weak<BaseFrame> left(screen);
    DeleteUnusedScreens();
    EXPECT_FALSE(left.get());
}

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
        // The screen waits for answers.
        const bool waits = std::chrono::steady_clock::now() - start > std::chrono::milliseconds(400);
        game.run(1.1f);  // what the screen has changed in the city shows within a second
        // A screen may add something to the city once. What it leaves behind grows with each round.
        Held before, after;
        for (int rounds = 0; rounds < 3; ++rounds) {
            before = openAndClose(screen, 1);
            after = openAndClose(screen, waits ? 3 : 5);
            if (after.isLike(before)) break;
            if (!waits) after = openAndClose(screen, 20);
            for (int seconds = 0; seconds < 6 && !after.isNoMoreThan(before); ++seconds) {
                game.run(1);  // messages fade meanwhile
                after = Held();
            }
            if (after.isNoMoreThan(before)) break;
        }
        EXPECT_TRUE(after.isNoMoreThan(before))
            << screen << ": " << testing::PrintToString(before) << ", then " << testing::PrintToString(after);
    }
}

// After three minutes of sleep the game logs in again, and makes the player, the heroes and the city anew.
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
            NC::Notify(event);  // no screen of the former login may hear these events
        for (bool animated : {false, true}) NC::Notify(HeroChanged, animated);
        game.run(0.2f);
    }
}
