// The lord's level with its boxes, the boxes of monsters, and spells.
#include "battle/EndlessTowerProcessor.h"

// ---- the level

// One kill raises the level by one at most.
void EndlessTowerProcessor::UpdateLordExp(int gain) {
    // A negative need switches experience off. A gain of 0 doesn't bring the flat bonus either.
    if (!gain || m_lordExpNeeded < 0) return;
    const int percent = m_bonus.lordValue + m_lordExpPercent;
    // Percentages are added up first: 20 from cards and 10 from legacies turn a gain of 50 into 50
    // * 130 / 100 = 65. A negative total is ignored.
    if (percent > 0) gain = gain * (percent + 100) / 100;
    // The flat bonus isn't raised by the percentages. Whatever exceeds the need is lost, since
    // raiseLord starts again at 0.
    if (const int sum = m_lordExp + gain + m_bonus.lordFlag; sum > 0) m_lordExp = std::min(m_lordExpNeeded, sum);
    listener->UpdateLordExp(m_lordExp);
    if (m_lordExpNeeded > 0 && m_lordExp >= m_lordExpNeeded) raiseLord();
}

void EndlessTowerProcessor::raiseLord() {
    m_lordExp = 0;
    // Boxes are only counted here; offerLordBox fills them one at a time.
    ++m_pendingLordBoxes;
    m_lordExpNeeded = EndlessTowerConfig::GetLordExp(++m_lordLevel);
    listener->UpdateLordLevel(m_lordLevel, 0);
}

// ---- the level's boxes: the player takes one card of each

void EndlessTowerProcessor::offerLordBox() {
    // While the cards of one box lie open, the others wait.
    if (!m_pendingLordBoxes || !m_lordBox.empty()) return;
    --m_pendingLordBoxes;
    m_refreshCount = 0;
    m_lordBox = m_effects.MakeLordBox(m_lordCards);
    m_isBoxShown = false;
}

bool EndlessTowerProcessor::GetLordItem(int index) {
    if (index < 0 || index >= int(m_lordBox.size())) return false;
    // A copy, because the box is emptied before the card is applied.
    KqEffectCard card = m_lordBox[size_t(index)];
    m_effects.GetEffectCard(card);
    m_lordBox.clear();
    ApplyCard({card});
    return true;
}

bool EndlessTowerProcessor::RefreshLordItem() {
    if (!m_lordRefreshes || m_lordBox.empty()) return false;
    --m_lordRefreshes;
    // Starts again with each new box, unlike the refreshes that are left.
    ++m_refreshCount;
    m_lordBox = m_effects.MakeLordBox(m_lordCards);
    listener->UpdateLordItem(EffectCards(m_lordBox));
    return true;
}

// ---- the boxes of monsters

void EndlessTowerProcessor::UpdateAwardBox() {
    if (!GetAwardBox()) return;
    --m_awardBoxes;
    const EffectCards cards = m_effects.MakeAwardBox();
    // There is no choice here: the cards of the box are all applied, then shown.
    ApplyCard(cards);
    listener->UpdateAwardNum(m_awardBoxes, {});
    listener->UpdateAwardBox(cards);
}

// ---- spells, and monsters that the player calls

int EndlessTowerProcessor::GetPlayerMagic(u8 slot) const {
    // Slots count from 1. Slot 0 wraps to the largest size_t and fails the size test. A spell on
    // cooldown reports 0 charges.
    const size_t place = slot - size_t(1);
    return place < journey.spellCharges.size() && !journey.spellCDs[place] ? journey.spellCharges[place] : 0;
}

void EndlessTowerProcessor::CastMagic(INode* node, u8 slot) {
    constexpr u8 Recover = 1;  // all monsters can be called again
    const EndlessTowerConfig::Magic* spell = EndlessTowerConfig::GetEndlessMagicInfo(slot);
    if (!spell || !GetPlayerMagic(slot)) return;
    journey.spellCDs[slot - size_t(1)] = spell->cooldown;
    --journey.spellCharges[slot - size_t(1)];
    tell(KqTowerAwardInfo::Report_Spell, slot, 1);
    const Kq_Point_ centre = GetBattlefieldCenter();
    // This slot ends the challenges' cooldowns and casts nothing, but it costs a charge and starts
    // its own cooldown like the others.
    if (slot == Recover)
        journey.challengeCDs = {};
    else
        magic.CastMagicFromPlayer(node, spell->skill, &centre, Camp_Defender, 0);
    listener->UpdateTowerCD(journey.challengeCDs, journey.spellCDs);
}

void EndlessTowerProcessor::RequestBuyProp(u8 slot, u16 count) {
    constexpr int Most = 255;
    if (!slot || slot > journey.spellCharges.size()) return;
    u8& charges = journey.spellCharges[slot - size_t(1)];
    // The sum is an int, so 250 + 10 becomes 255 and doesn't wrap to 4.
    charges = u8(std::min(charges + count, Most));
}

bool EndlessTowerProcessor::Challenge(u8 index) {
    if (!gameState) return false;
    // Outside a journey the index isn't used.
    if (!IsJourney()) return monsters.Challenge();
    if (!monsters.Challenge(index)) return false;
    listener->UpdateTowerCD(journey.challengeCDs, journey.spellCDs);
    return true;
}
