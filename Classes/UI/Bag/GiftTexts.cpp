/*
 * Gives the words for how a gift hands out its contents, and the chance of a single one.
 */
#include "Classes/UI/Bag/GiftTexts.h"

#include "Classes/Logic/Tools/FormatText.h"

int GiftTipText(u8 tip) {
    constexpr std::pair<E_GiftTip, int> Texts[] = {
        {GiftTip_Choice, 38019}, {GiftTip_Certain, 36553}, {GiftTip_OneByChance, 34936}};
    for (const auto& [kind, text] : Texts)
        if (kind == tip) return text;
    return 34787;
}

std::string GiftChance(const T_GiftInfo& gift, const T_GiftItem& item) {
    constexpr int Certain = 10000;
    if (gift.Tiptype == GiftTip_Certain && item.probability == Certain) return "100%";
    if (gift.probability < 1 || gift.Tiptype == GiftTip_All) return "";
    // The chance is a share of the gift's total: 25 of 200 gives "12.50%".
    return FormatText("%.2f%%", {item.probability * 100.0 / gift.probability});
}
