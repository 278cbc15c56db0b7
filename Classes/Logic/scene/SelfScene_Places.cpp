// Places around the city stand for modes of the game. A tap on a place opens buttons over it, and the next tap closes
// the buttons.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/ColorUtils.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using engine::Point;

struct Closing {
    bool isClosed = false;
    std::optional<int> seconds = {};  // until that changes, if it is known
};

struct PlaceMode {
    int area, node;
    Point by;  // offset from the place's middle
    int text;
    float scale;
    bool (*enter)();  // false: the player was told why the mode can't be entered
    Closing (*closing)() = nullptr;
};

namespace {

// ---- modes with opening hours

template <E_FUNCTION_TYPE Function>
Closing hours() {
    const MsgFunctionState* state = GameFrame::m_pThis->GetFunctionByIndex(Function);
    if (!state || state->open == 1) return {};
    return {true, state->seconds ? std::optional(ServerDayLeft()) : std::nullopt};
}

Closing powerWar() {
    Player_PowerWar* war = Player_PowerWar::m_pThis;
    return {war->GetStage() == PowerWar_Over, int(TimeLeft(war->GetEndTime()))};
}

// ---- entering

bool enter(GameFeatureType feature, const char* screen) {
    if (!Player_Power::m_pThis->CheckFeatureOpen(feature)) return false;
    OpenScreen(screen);
    return true;
}

template <E_FUNCTION_TYPE Function>
bool enterTogether(GameFeatureType feature, void (*open)()) {
    if (Refuse(hours<Function>().isClosed, Phrase::NotOpen) || !Player_Power::m_pThis->CheckFeatureOpen(feature))
        return false;
    if (auto* rise = BattlePowerAddFrame::m_pThis.Shown()) rise->Close(true);
    if (my<Player_Attack>()->GetAttackMode()) return false;
    open();
    return true;
}

void openDefence() { TeamDefendFrame::m_pThis->Show(nullptr); }  // opens the editor if the player has no plan yet
void openDungeons() { TeamDungeonFrame::m_pThis->Show(); }

bool enterPowerWar() {
    if (!Player_Power::m_pThis->CheckFeatureOpen(Feature_PowerWar) || !Player_PowerWar::CheckEntry()) return false;
    PW_MainFrame::m_pThis->Show();
    return true;
}

constexpr int PowerWarButton = 30142;

const PlaceMode Modes[] = {
    {Place_Battles, 30131, {400, 0}, 34476, 1, [] { return enter(Feature_CityDefence, "DefensiveBattleNewFrame"); }},
    {Place_Battles, 30132, {-400, 0}, 34281, 1, [] { return enter(Feature_HeroTrial, "HeroNewBattleFrame"); }},
    {Place_Teams,
     1641,
     {400, 0},
     34594,
     1,
     [] { return enterTogether<Function_TeamDefend>(Feature_TeamDefend, openDefence); },
     hours<Function_TeamDefend>},
    {Place_Teams,
     1642,
     {-400, 0},
     34593,
     1,
     [] { return enterTogether<Function_TeamDungeon>(Feature_TeamDungeon, openDungeons); },
     hours<Function_TeamDungeon>},
    {Place_Campaigns,
     30141,
     {-400, -350},
     182001,
     0.9f,
     [] { return my<Player_ModeEntries>()->GoToTowerDefenseNew(); }},
    {Place_Campaigns, 30138, {-400, 300}, 40015, 0.9f, [] { return my<Player_ModeEntries>()->GoToPuzzle(); }},
    {Place_Campaigns, PowerWarButton, {-850, 300}, 192001, 0.9f, enterPowerWar, powerWar},
};

// Adds a label that grows out of its button.
D_Label* addLabel(INode* button, float y, float scale) {
    constexpr float Seconds = 0.12f;
    auto* label = engine::autorelease(new D_Label(200, 40));
    label->SetBmpFont("font_1.fnt", false);
    label->SetFontSize(26 + g_FontFixed);
    label->SetHorizontalAlignment(Text_Center);
    label->setIgnoreAnchor(false);
    label->setAnchor({0.5f, 0});
    label->setPosition(0, y * scale);
    label->setScale(2.5f * scale);
    label->runAction(engine::act::scaleTo(Seconds, 6 * scale));
    button->addChild(label);
    return label;
}

// The main screen's own buttons lie above and below, and at the side where lines end. Buttons that these or the
// window's edge would cover are put in a row at half the window's height, as far apart as on the map if that fits.
void moveIntoSight(std::vector<INode*> buttons) {
    constexpr float Height = 0.49f, Begin = 0.12f, End = 0.8f, Low = 0.28f, High = 0.6f;  // parts of the window
    constexpr float Least = 450, Name = 710;  // on the map: to the next button, and down to the end of its name
    if (buttons.empty()) return;
    const auto window = D_UI::GetScreenSize();
    const auto fromBegin = [&](float x) { return IsArial() ? window.width - x : x; };
    const auto placeOf = [&](const INode* button) { return fromBegin(button->toWorld({}).x); };
    const auto isInSight = [&](const INode* button) {
        const float x = placeOf(button) / window.width, y = button->toWorld({}).y / window.height;
        return x >= Begin && x <= End && button->toWorld({0, -Name}).y / window.height >= Low && y <= High;
    };
    if (std::ranges::all_of(buttons, isInSight)) return;
    std::ranges::sort(buttons, {}, placeOf);
    const engine::Node* map = buttons[0]->getParent();
    const float least = map->toWorld({Least, 0}).x - map->toWorld({}).x, gaps = float(buttons.size() - 1),
                first = placeOf(buttons.front()), last = placeOf(buttons.back()), room = (End - Begin) * window.width,
                length = std::min(std::max(last - first, gaps * least), room);
    const float begin = Begin * window.width;
    float x = std::clamp((first + last - length) / 2, begin, std::max(End * window.width - length, begin));
    for (INode* button : buttons) {
        button->setPosition(map->toNode({fromBegin(x), Height * window.height}));
        x += length / std::max(gaps, 1.f);
    }
}

}  // namespace

void SelfScene::_showPlaceButtons(int area) {
    constexpr int Entrance = 4, Middle = 3;
    constexpr u16 Rises = 1043;
    _closePlaceButtons();
    Point middle = GetMap()->GetMapPositionByCell(area, Middle, Middle, false);
    const INode* entrance = area == Place_Campaigns ? GetMap()->GetMapNode(Entrance) : nullptr;
    if (entrance) middle = middle + Point(i16(entrance->entranceX), i16(entrance->entranceY));
    for (const PlaceMode& mode : Modes) {
        if (mode.area != area || (mode.node == PowerWarButton && !Player_PowerWar::m_pThis->GetStage())) continue;
        INode* button = NodeManager::GetInstance()->GetNode(mode.node, 1);
        if (!button) continue;
        button->setPosition(middle + mode.by);
        button->Play(0);
        GetMap()->AddNode(button, nullptr, NormalMap::Layer_Top, 0, 0);
        addLabel(button, -750, mode.scale)->SetTextId(mode.text);
        m_placeButtons.push_back({&mode, button});
    }
    std::vector<INode*> buttons;
    for (const PlaceButton& button : m_placeButtons) buttons.push_back(button.node);
    moveIntoSight(buttons);
    _refreshPlaceButtons();
    AudioManager::m_pThis->PlayEffect(Rises);
}

void SelfScene::_closePlaceButtons() {
    for (PlaceButton& button : std::exchange(m_placeButtons, {})) GetMap()->RemoveNode(button.node);
}

INode* SelfScene::GetPlaceButton(int node) const {
    const auto found = std::ranges::find(m_placeButtons, node, [](const PlaceButton& one) { return one.mode->node; });
    return found == m_placeButtons.end() ? nullptr : found->node.get();
}

void SelfScene::TeamButtonClose() {
    if (!m_placeButtons.empty() && m_placeButtons[0].mode->area == Place_Teams) _closePlaceButtons();
}

// Closed modes are grey, and show how long they stay closed.
void SelfScene::_refreshPlaceButtons() {
    for (PlaceButton& button : m_placeButtons) {
        if (!button.mode->closing) continue;
        const Closing closing = button.mode->closing();
        engine::Sprite* picture = button.node->GetTextureBase();
        closing.isClosed ? ColorUtils::AddColorGray(picture) : ColorUtils::RemoveColorGray(picture);
        if (closing.seconds && !button.time) button.time = addLabel(button.node, -200, 1);
        if (button.time) button.time->SetText(closing.seconds ? FormateTimeTrim(*closing.seconds, 2) : "");
    }
}

// True: the tap was handled. The buttons of a mode that can't be entered stay open.
bool SelfScene::_tapPlaceButtons(Point point) {
    if (m_placeButtons.empty()) return false;
    const auto tapped = std::ranges::find_if(
        m_placeButtons, [&](const PlaceButton& button) { return GetMap()->NodeTouched(button.node, point); });
    const bool isTapped = tapped != m_placeButtons.end(), ends = m_placeButtons[0].mode->area == Place_Campaigns;
    if (!isTapped || tapped->mode->enter()) _closePlaceButtons();
    return isTapped || ends;
}

void SelfScene::VisitPlace(int area) {
    _closePlaceButtons();  // otherwise the touch would only close the buttons of another place
    MapTouched(area, 0, 0, nullptr);
}

void SelfScene::UpDate(float) { _refreshPlaceButtons(); }
