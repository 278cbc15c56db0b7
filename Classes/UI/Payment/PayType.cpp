#include "Classes/UI/Payment/PayType.h"

static std::map<E_PayAlertType, T_PayType>& allTypes() {
    static std::map<E_PayAlertType, T_PayType> types;
    return types;
}

static T_PayType withTextsOf(T_PayType type, const T_PayType& other) {
    if (!type.title) type.title = other.title;
    if (!type.caption) type.caption = other.caption;
    if (!type.text && !type.message) {
        type.text = other.text;
        type.message = other.message;
        type.values = other.values;
    }
    if (!type.price) type.price = other.price;
    if (!type.privilege) type.privilege = other.privilege;
    if (!type.group) type.group = other.group;
    if (!type.video) type.video = other.video;
    if (type.waits < 0) type.waits = other.waits;
    if (type.paidWith == E_PayInfoType()) type.paidWith = other.paidWith;
    type.alwaysAsks |= other.alwaysAsks;
    type.offersTick |= other.offersTick;
    return type;
}

PayTypes::PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types) {
    for (const auto& [number, type] : types) {
        const auto [known, isNew] = allTypes().try_emplace(number, type);
        if (!isNew) known->second = type.pay ? withTextsOf(type, known->second) : withTextsOf(known->second, type);
    }
}

const T_PayType& PayTypes::Get(E_PayAlertType type) {
    static const T_PayType unlisted;
    const auto found = allTypes().find(type);
    return found == allTypes().end() ? unlisted : found->second;
}
