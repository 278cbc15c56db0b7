/*
 * Turns experience items into soul arm points by adapting the hero experience page. The
 * constructor sets the base page's texts, purpose and button, and the overrides supply the foods,
 * the room left, the counters and the closing effect, all measured in points instead of
 * experience.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsResSubFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "engine/Action.h"

HeroSoulArmsResSubFrame::HeroSoulArmsResSubFrame() : HeroExpUpgradeSubFrame("HeroSoulArmsResSubFrame.xml") {
    constexpr int Full = 117760;
    m_purpose = ItemUse_SoulArms;
    m_submit = "#ButtonExchange";
    m_question = {};
    m_fullText = Full;
    m_isPatient = true;
}

// Experience becomes points by integer division: at 100 a point, an item worth 250 gives 2, and
// one worth 60 gives 0 and is dropped. Without a rate the list stays empty, which also avoids
// dividing by zero.
std::vector<HeroFood> HeroSoulArmsResSubFrame::_getFoods() {
    const int book = StaticDB::GetSoulArmsBook();
    std::vector<HeroFood> foods = book ? HeroExpUpgradeSubFrame::_getFoods() : std::vector<HeroFood>();
    for (HeroFood& food : foods) food.exp /= book;
    std::erase_if(foods, [](const HeroFood& food) { return !food.exp; });
    return foods;
}

i64 HeroSoulArmsResSubFrame::_calcNeedExpToMaxLevel() {
    return StaticDB::GetSoulArmsResourceMax() - i64(GetMainPlayer()->GetSoulArmsPoints());
}

void HeroSoulArmsResSubFrame::_showExp(int add) {
    Text("#LabelCount", "%d/%d", GetMainPlayer()->GetSoulArmsPoints(), StaticDB::GetSoulArmsResourceMax());
    Text("#LabelAdd", "+%d", add);
}

void HeroSoulArmsResSubFrame::_refreshProperties(bool) {
    constexpr int FromBattles = 117714, EachDay = 117716;
    const SoulArmsRules& rules = StaticDB::GetSoulArmsRules();
    TextId("#CanvasItem1.Label", FromBattles, rules.Exp, GetMainPlayer()->GetSoulArmsGains());
    TextId("#CanvasItem3.Label", EachDay, std::to_string(rules.Daygive));
}

void HeroSoulArmsResSubFrame::_playTargetEffect(u16 effect) {
    constexpr u16 Glow = 453;
    constexpr const char* Panel = "CanvasMain.CanvasResInfo";
    if (effect != Effect_SoulArmsPoints || !IsShow()) return;
    _setBusy(true);
    _stopUIEffect(Panel);
    _playUIEffect(Glow, Panel);
    D_Control* panel = Get(Panel);
    panel->stopAllActions();
    // Stopping the panel's actions first means that a repeated effect starts the second's wait
    // anew, instead of notifying twice.
    panel->runAction(
        engine::act::sequence({engine::act::delay(1), engine::act::call([] { NC::Notify(HeroAnswered); })}));
}
