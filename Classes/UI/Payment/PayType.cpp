#include "Classes/UI/Payment/PayType.h"

static std::map<E_PayAlertType, T_PayType>& allTypes() {
    static std::map<E_PayAlertType, T_PayType> types;
    return types;
}

PayTypes::PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types) {
    for (const auto& [number, type] : types)
        if (type.pay || !allTypes().contains(number)) allTypes()[number] = type;
}

const T_PayType& PayTypes::Get(E_PayAlertType type) {
    static const T_PayType unlisted;
    const auto found = allTypes().find(type);
    return found == allTypes().end() ? unlisted : found->second;
}
