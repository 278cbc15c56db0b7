/*
 * Holds the table of purchase types that PayTypes objects fill and Get() searches, along with
 * helpers for counts and shortages.
 */
#include "Classes/UI/Payment/PayType.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertFrame.h"

static std::map<E_PayAlertType, T_PayType>& allTypes() {
    // Created on first use, so that it exists for static PayTypes objects in other files, whatever
    // order those are initialised in.
    static std::map<E_PayAlertType, T_PayType> types;
    return types;
}

PayTypes::PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types) {
    // insert() keeps an entry that is already there: a later row for the same type is dropped
    // whole, not merged.
    allTypes().insert(types.begin(), types.end());
}

const T_PayType& PayTypes::Get(E_PayAlertType type) {
    // Types without a row get the defaults, so callers needn't handle a missing entry.
    static const T_PayType unlisted;
    const auto found = allTypes().find(type);
    return found == allTypes().end() ? unlisted : found->second;
}

T_PayType::Message SayCount(int text) {
    return [=](const T_PayOrder& order) -> std::string {
        return order[1] ? FormatText("%s(%d/%d)", {GetTextInfo(text), order[0], order[1]}) : GetTextInfo(text);
    };
}

// Holding exactly the price is enough.
static bool has(int held, int price, E_AlertType shortage) {
    if (held < price) AlertFrame::m_pThis->Show(shortage, true);
    return held >= price;
}

bool HasDiamonds(int price) { return has(GetMainPlayer()->GetDiamond(), price, Alert_NoDiamond); }
bool HasCredit(int price) { return has(GetMainPlayer()->GetCredit(), price, Alert_NoCredit); }
