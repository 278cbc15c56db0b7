// The first days in the city: a tower, stores, soldiers, a battle, and a larger hall.
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Guide/GuideStory.h"
#include "Classes/UI/Soldier/BarracksFrame.h"

namespace {

enum E_Base : u16 { CityCentre = 1, Barracks = 3, MoneyMine = 4, CrystalMine = 5, CrystalStore = 7, Tower = 8 };

u32 power() { return GetMainPlayer()->GetBattlePower(); }
Building* find(int base) { return GetMainPlayer()->GetBuildingByBaseIdMaxLvl(u16(base)); }

template <int Base, int Level = 1>
bool stands() {
    const Building* building = find(Base);
    return building && building->level >= Level;
}
template <int Base>
bool isBegun() {
    return find(Base);
}
template <int Base>
bool isWorkedOn() {
    return find(Base) && !find(Base)->idle;
}

GuideDeed hurry(int base) {
    return [=] {
        if (Building* building = find(base); building && !building->idle) GetMainPlayer()->SpeedBuilding(building->id);
        GetMainPlayer()->PickUpGameObject(nullptr, false);
    };
}

// Work that takes only moments is shortened by hand, if it isn't over by then.
GuideRow finish(int base, int text = 0) {
    return {.waits = nullptr,
            .begins = PickBuilding(u16(base)),
            .says = text,
            .at = "GameFrame:#SpeedBtn",
            .shape = GUIDE_FOCUS_RECT,
            .touch = hurry(base)};
}

E_GuideStart whenFree(bool isKnown) { return isKnown ? Story_Known : IsHomeFree() ? Story_Begins : Story_NotNow; }

// ---- a tower

const GuideStory s_tower(
    Guide_BuildTower,
    {.begins =
         [] { return whenFree(power() >= 5000 || stands<Tower>() || stands<9>() || stands<10>() || stands<18>()); },
     .rows = Chapters({{{.says = 45433, .tells = {4088, 4326}},
                        {.says = 45434, .tells = {4089, 4327}},
                        {.says = 45435, .npc = GUIDE_NPC_RIGHT, .portrait = Portrait_Boss, .tells = {4090, 4328}},
                        {.says = 45436, .tells = {4091, 4329}}},
                       Until(isBegun<Tower>, BuyBuilding(Tower, 37, 26, {.says = 45437, .shape = GUIDE_FOCUS_CIRCLE})),
                       Until(stands<Tower>, {{.waits = isBegun<Tower>}, finish(Tower, 45438)}),
                       {{.waits = stands<Tower>, .says = 45440, .mayBeSkipped = true, .tells = {4100, 4336}}}})});

// ---- stores

const GuideStory s_resources(
    Guide_BuildRes,
    {.begins = [] { return whenFree(power() >= 1000); },
     .rows = Chapters(
         {{{.says = 45448, .tells = {4111, 4341}}, {.says = 45449, .tells = {4112, 4342}}},
          Until(isBegun<CrystalMine>, Chapters({{{.says = 45450}}, BuyBuilding(CrystalMine, 55, 45)})),
          Until(stands<CrystalMine>, {{.waits = isBegun<CrystalMine>}, finish(CrystalMine)}),
          Until(stands<CrystalStore, 2>, {{.says = 45451, .tells = {4119}},
                                          {.says = 45452, .tells = {4120}},
                                          {.until = isWorkedOn<CrystalStore>,
                                           .at = BuildingNode(CrystalStore),
                                           .touch = PickBuilding(CrystalStore)},
                                          {.until = isWorkedOn<CrystalStore>,
                                           .at = "GameFrame:#UpgradeCanvas",
                                           .touch = [] { RequestUpgradeBuilding(find(CrystalStore)->id, 1); }},
                                          {.waits = isWorkedOn<CrystalStore>},
                                          finish(CrystalStore)}),
          Until(isBegun<MoneyMine>, Chapters({{{.says = 45454, .tells = {4126}}, {.says = 45455, .tells = {4127}}},
                                              BuyBuilding(MoneyMine, 63, 45)})),
          Until(stands<MoneyMine>, {{.waits = isBegun<MoneyMine>}, finish(MoneyMine)})})});

// ---- soldiers

bool hasSoldiers() {
    const Building* barracks = find(Barracks);
    const auto* ready = barracks ? GetMainPlayer()->GetCompleteSoldier(barracks->id) : nullptr;
    return ready && !ready->empty();
}
bool isTraining() {
    const auto* queue = find(Barracks) ? GetMainPlayer()->GetBuildSoldierList(find(Barracks)->id) : nullptr;
    return hasSoldiers() || (queue && !queue->empty());
}
bool hasFought() {
    constexpr u8 Never = 255;
    const u8 stars = GetMainPlayer()->GetDungensStar(1);
    return stars && stars != Never;
}

constexpr int Scout = 1;

const GuideStory s_soldiers(
    Guide_Barracks,
    {.begins =
         [] {
             if (hasSoldiers() || hasFought()) return Story_Known;
             return IsHomeFree() && stands<Barracks>() && GetMainPlayer()->GetCrystal() >= 2000 ? Story_Begins
                                                                                                : Story_NotNow;
         },
     .rows = Chapters(
         {Until(isTraining, {{.says = 45456, .tells = {4134, 4359}},
                             {.at = BuildingNode(Barracks), .touch = PickBuilding(Barracks), .tells = {4135, 4360}},
                             {.at = "GameFrame:#FunctionBtn", .tells = {4136, 4361}},
                             {.at = ListCell("BarracksFrame:CanvasMain.CanvasSoldier.ListBoxSoldier", 0, "CanvasCell1"),
                              .touch = [] { BarracksFrame::m_pThis->_createSoldierClick(Scout); },
                              .tells = {4137, 4362}}}),
          Until(hasSoldiers, {{.waits = isTraining},
                              {.at = "BarracksFrame:CanvasMain.CanvasTotal.CanvasSpeed", .tells = {4138}},
                              {.at = "PayAlertFrame:CanvasMain.CanvasButtons.SubMitCanvas", .tells = {4139, 4363}}}),
          {{.begins = [] { BarracksFrame::m_pThis->Close(true); }}}})});

// ---- the campaign

engine::Node* campaignCard() {
    constexpr int Campaign = 9;
    return BattleEntraceFrame::m_pThis.Shown() ? BattleEntraceFrame::m_pThis->TouchActivity(Campaign) : nullptr;
}

const GuideStory s_campaign(
    Guide_DungenSub,
    {.begins = [] { return whenFree(hasFought()); },
     .rows = {{.says = 45461, .tells = {4155, 4364}},
              {.at = "GameFrame:#AttackImg", .shape = GUIDE_FOCUS_CIRCLE, .tells = {4156, 4365}},
              {.at = campaignCard,
               .touch = [] { DungenMainNewFrame::m_pThis->ShowDungen(DungenTab_Normal); },
               .tells = {4157, 4366}},
              {.at = ListCell("DungenMainNewFrame:CanvasMain.ListBox", 0, "CanvasCell1"), .tells = {4158, 4367}},
              {.at = "DungenMapNewFrame:#CanvasTowers.1", .shape = GUIDE_FOCUS_CIRCLE, .tells = {4159, 4368}},
              {.at = "DungenMapNewFrame:CanvasButtons.ButtonBattle"}}});

// ---- the hall

const GuideStory s_hall(Guide_CityCenter,
                        {.begins = [] { return whenFree(stands<CityCentre, 2>()); },
                         .rows = Until(stands<CityCentre, 2>,
                                       {{.says = 45466},
                                        {.until = isWorkedOn<CityCentre>,
                                         .at = BuildingNode(CityCentre),
                                         .touch = PickBuilding(CityCentre)},
                                        {.until = isWorkedOn<CityCentre>,
                                         .at = "GameFrame:#UpgradeCanvas",
                                         .touch = [] { RequestUpgradeBuilding(find(CityCentre)->id, 1); }},
                                        {.waits = isWorkedOn<CityCentre>},
                                        finish(CityCentre)})});

}  // namespace
