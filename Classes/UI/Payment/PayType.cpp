#include "Classes/UI/Payment/PayType.h"

#include "engine/Log.h"

static std::map<E_PayAlertType, T_PayType>& allTypes() {
    static std::map<E_PayAlertType, T_PayType> types;
    return types;
}

PayTypes::PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types) {
    allTypes().insert(types.begin(), types.end());
}

const T_PayType& PayTypes::Get(E_PayAlertType type) {
    static const T_PayType unlisted{.pay = [](const T_PayOrder&) { Unbuilt("PayAlertFrame::_doPay"); }};
    const auto found = allTypes().find(type);
    return found == allTypes().end() ? unlisted : found->second;
}
