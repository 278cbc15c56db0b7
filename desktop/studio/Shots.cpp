/*
 * Keeps the table of ways to open a screen, and runs the game in fixed steps so that pictures and
 * tests get it into a known state. Shot objects fill the table at program start; open looks a
 * picture up there, or else shows the screen directly, and close brings the game back to the main
 * screen. All waiting goes through play, which advances the game frame by frame and can break off
 * an opener by throwing Nothing. saveSheet works from the files alone, so it can join pictures
 * that several processes took.
 */
#include "desktop/studio/Shots.h"

#include <thread>

#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Gl.h"
#include "uitoolkit/D_Control.h"

using engine::Image;

struct Opener {
    void (*open)();
    Shot::Row row;
};
// The Shot objects live in several files, whose statics are built in no set order. A map inside a
// function is made on first use, so it exists whichever comes first.
static std::map<std::string, Opener>& openers() {
    static std::map<std::string, Opener> all;
    return all;
}

// A second Shot of the same name replaces the first.
Shot::Shot(const char* screen, void (*open)(), Row row) { openers()[screen] = {open, row}; }

// A picture without an entry gets the default row, a single picture.
Shot::Row shots::row(const std::string& picture) {
    const auto opener = openers().find(picture);
    return opener == openers().end() ? Shot::Row() : opener->second.row;
}

std::vector<std::string> shots::screens() {
    std::vector<std::string> names;
    for (const auto& [name, screen] : Screens::All()) {
        const std::string& layout = screen.get()->GetLayout();
        // Only screens whose layout file is really there count, so the result depends on the
        // package that Files has been given.
        if (!layout.empty() && engine::Files::instance()->exists(FrameManager::m_pThis->GetLayoutFolder() + layout))
            names.push_back(name);
    }
    return names;
}

static std::string screenOf(const std::string& picture) { return picture.substr(0, picture.find('.')); }

std::vector<std::string> shots::pictures(const std::string& beginnings) {
    std::vector<std::string> names = screens();
    // The plain names are in the list already. "WorldTreeMainFrame.watered" is added here, while
    // "WorldTreeMainFrame" is passed over so that it doesn't come twice.
    for (const auto& [name, open] : openers())
        if (screenOf(name) != name) names.push_back(name);
    const std::vector<std::string> chosen = SplitStdString(beginnings, ",");
    std::erase_if(names, [&](const std::string& name) {
        return std::ranges::none_of(chosen, [&](const std::string& beginning) { return name.starts_with(beginning); });
    });
    return names;
}

constexpr int FramesASecond = 30;

std::function<void()> shots::beside;

// True only while an opener from the table runs, because open catches Nothing there. At other
// times play doesn't throw when a session ends.
static bool s_isOpening = false;

static bool isInSession() { return GetMainPlayer()->IsLogined() && GameLogic::m_pThis->GetState() != State_Loading; }

// If the session ends or starts again while a screen is being opened, opening is given up, since its objects are gone.
void shots::play(float seconds) {
    // The session is noted before the first frame, so an opener may start without one, and a login
    // during play doesn't count as a loss.
    const bool wasInSession = isInSession();
    // Each frame advances the game by 1/30 s, however long it really takes. 0.2 s makes 6 frames,
    // and less than half a frame makes none.
    for (long frames = std::lround(seconds * FramesASecond); frames > 0; --frames) {
        if (beside) beside();
        engine::Director::instance()->frame(1.f / FramesASecond);
        if (s_isOpening && wasInSession && !isInSession()) throw Nothing();
    }
}

void shots::waitFor(const std::function<bool()>& condition) {
    // At most 20 s of game time pass. The condition is tested before each frame, so if it already
    // holds, nothing runs. The short sleep gives the server real time to answer. Callers aren't
    // told whether the wait succeeded.
    constexpr int MostFrames = 600;
    for (int frames = 0; frames < MostFrames && !condition(); ++frames) {
        play(1.f / FramesASecond);
        std::this_thread::sleep_for(std::chrono::milliseconds(beside ? 1 : 5));
    }
}

// The server answers in turn. Its answer here brings the time of day, so until then the clock is some days ahead.
void shots::hearAnswers() {
    // The 1000 days are 86,400,000 s. A clock at 36,000 is set to 86,436,000, and once it reads
    // less than 86,400,000 again, the answer has come, and with it those to all earlier requests.
    constexpr double Days = 1000 * 86400.;
    // Without a session nobody would answer, and the wait would run to its limit.
    if (!isInSession()) return;
    my<Player>()->SetServerClock(my<Player>()->GetServerClock() + Days);
    RequestActive();
    waitFor([] { return my<Player>()->GetServerClock() < Days; });
}

void shots::joinAlliance() {
    constexpr int HearthAndHome = 2;
    const auto isIn = [] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); };
    RequestConsortiaMySelf();  // other pictures may have changed what the game knows
    hearAnswers();
    // A player who is a member already keeps his alliance.
    if (isIn()) return;
    RequestJoinConsortia(HearthAndHome, 0);
    waitFor(isIn);
    hearAnswers();                   // a member asks for more
    close("ConsortiaNewMainFrame");  // the answer has opened it
}

void shots::openAllFeatures() {
    constexpr int Most = 128;
    Player_Power* power = Player_Power::m_pThis;
    // The loading comes before the loop, so that nothing it brings in can overwrite the limits set
    // to 0 there.
    power->initFeatureOpenConfig();
    (*DataFile::find("kq_data/NewPlayer.xml"))();
    for (int feature = 0; feature < Most; ++feature) {
        power->SetFeatureOpenBattlePower(GameFeatureType(feature), 0);
        // These two come up by themselves, over whatever shall be seen.
        if (feature != Entry_LimPack && feature != Entry_SignIn)
            power->SetFeatureUILimit(GameFeatureUIType(feature), 0, 0);
    }
    // The battle hall's cards and the main screen's list of what runs have battle powers of their own.
    for (const auto& tab : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : tab->cards) const_cast<T_EntraceInfo&>(card).Ability = {};
    // These tables are handed out as const but shared by the whole game, so the change lasts until
    // the program ends. The rows under GuideHelp_Power keep their values.
    for (const auto& type : StaticDB::GetGuideHelpTypes())
        for (const T_GuideHelpInfo& row : type->helps)
            if (type->ID != GuideHelp_Power) const_cast<T_GuideHelpInfo&>(row).Ability = 0;
}

void shots::tap(const D_Control* control) {
    auto& touches = engine::Director::instance()->touches();
    // The middle is worked out in the control's own coordinates, (100, 40) for one of 200 by 80,
    // and then turned into the world's. Both touches fall on that point with no frame between
    // them, so play has to follow before the effect can be seen.
    const engine::Point middle = need(control)->toWorld(engine::Point(control->_width(), control->_height()) / 2);
    touches.began(1, middle);
    touches.ended(1, middle);
}

bool shots::open(const std::string& name) {
    BaseFrame* screen = Screens::Get(screenOf(name));
    if (!screen) return false;
    GetConsortiaPlayer()->ReturnHome();  // the picture before may have led to the alliance's city
    // It may also have left a message, or the main screen hidden, and the city with it.
    MsgInfoFrame::m_pThis->ShowMsg("");
    // existing() can be null while there is no main screen yet, so that is tested first.
    if (GameFrame* main = GameFrame::m_pThis.existing(); main && !main->IsShow()) main->Show();
    // The table is searched with the full name, including the part after the dot. Without an
    // entry, a page is shown inside the main screen, and any other screen by its own Show.
    if (const auto opener = openers().find(name); opener != openers().end()) {
        s_isOpening = true;
        try {
            opener->second.open();
        } catch (Nothing) {
            s_isOpening = false;
            return false;
        }
        s_isOpening = false;
    } else if (auto* page = dynamic_cast<BaseSubFrame*>(screen)) {
        page->ShowTo(GameFrame::m_pThis, "#MainUIStyle");
    } else {
        screen->Show();
    }
    // An opener that ran to its end isn't enough; the screen itself has to be shown.
    return isOpen(name);
}

bool shots::isOpen(const std::string& name) {
    const BaseFrame* screen = Screens::Existing(screenOf(name));
    return screen && screen->IsShow();
}

void shots::close(const std::string& name) {
    BaseFrame* screen = Screens::Existing(screenOf(name));
    if (!screen) return;
    GetConsortiaPlayer()->ReturnHome();  // leaves the alliance's city, if the screen belongs to it
    // A page is closed by BaseSubFrame's own Close, whatever its class overrides. The steps below
    // then apply to the window around it, unless that is the main screen.
    if (auto* page = dynamic_cast<BaseSubFrame*>(screen)) {
        page->BaseSubFrame::Close(false);
        if (page->GetParent() && page->GetParent() != GameFrame::m_pThis.existing()) screen = page->GetParent();
    }
    screen->Close(false);
    screen->BaseFrame::Close(false);  // some stay open, since they have more to show
    if (TerritoryFrame* valley = TerritoryFrame::m_pThis.Shown())
        valley->Close(false);  // closing it shows the main screen
    // Battles and other places are left through the game state, as closing their window alone
    // would leave the state behind.
    if (GameLogic::m_pThis->GetState() != State_HomeCity) GameLogic::m_pThis->SetGameState(State_HomeCity);
    FrameManager::m_pThis->PopToMain();
    // If the screen to close was the main screen, the steps above have hidden it, so it is shown
    // again for the next picture.
    if (screen == GameFrame::m_pThis.existing()) screen->Show();  // the other screens lie over the main screen
}

Image shots::picture() {
    engine::gl::unseen = 0;
    // A frame of zero seconds draws the game without moving it on, so taking a picture doesn't
    // change the next one.
    engine::Director::instance()->frame(0);
    return engine::Director::instance()->renderer().readPicture();
}

constexpr int Columns = 6, Width = 320, Gap = 8;

// Each pixel becomes the mean of the pixels that it replaces.
static Image shrink(const Image& picture) {
    Image small;
    small.width = Width;
    // Multiplying before dividing keeps the proportion in whole numbers: 1920 by 1080 becomes 320
    // by 180.
    small.height = picture.height * Width / picture.width;
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            // From a width of 1920, x = 1 covers the columns 6 to 11. Each range ends where the
            // next begins, so no pixel is left out or counted twice. A picture narrower than 320
            // gives some empty ranges, for which the count is raised to 1 before dividing.
            const int left = x * picture.width / small.width, right = (x + 1) * picture.width / small.width;
            const int top = y * picture.height / small.height, bottom = (y + 1) * picture.height / small.height;
            int sums[4] = {}, count = 0;
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u, ++count)
                    for (int c = 0; c < 4; ++c) sums[c] += picture.pixels[(v * picture.width + u) * 4 + c];
            for (int sum : sums) small.pixels.push_back(u8(sum / std::max(count, 1)));
        }
    return small;
}

bool shots::saveSheet(const std::string& folder, const std::string& beginnings) {
    std::vector<Image> pictures;
    for (const std::string& name : shots::pictures(beginnings)) {
        const int count = row(name).count;
        for (int i = 1; i <= count; ++i) {
            Image picture;
            const std::string file = count > 1 ? engine::format("%s.%03d", name.c_str(), i) : name;
            // Files that can't be read are left out, and the pictures after them move up.
            if (picture.readFile(folder + "/" + file + ".png")) pictures.push_back(shrink(picture));
        }
    }
    if (pictures.empty()) return false;

    // Rounds up: 13 pictures need (13 + 5) / 6 = 3 rows. The first picture's height serves for all
    // cells, which counts on pictures of one shape.
    const int height = pictures[0].height, rows = int(pictures.size() + Columns - 1) / Columns;
    Image sheet;
    sheet.width = Columns * (Width + Gap) + Gap;
    sheet.height = rows * (height + Gap) + Gap;
    // All bytes at 255 make an opaque white ground, which shows in the gaps and in unused cells.
    sheet.pixels.assign(size_t(sheet.width) * sheet.height * 4, 255);
    for (size_t i = 0; i < pictures.size(); ++i) {
        // Picture 7 goes to column 1 of row 1, so its left edge is at 8 + 328 = 336 and, with a
        // height of 180, its top at 8 + 188 = 196.
        const int left = Gap + int(i % Columns) * (Width + Gap), top = Gap + int(i / Columns) * (height + Gap);
        for (int y = 0; y < height; ++y)
            memcpy(&sheet.pixels[(size_t(top + y) * sheet.width + left) * 4], &pictures[i].pixels[y * Width * 4],
                   Width * 4);
    }
    return sheet.write(folder + "/all.png");
}
