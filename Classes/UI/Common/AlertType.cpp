/*
 * Collects the alerts that features declare in static AlertTypes objects into one table and looks
 * them up by number.
 */
#include "Classes/UI/Common/AlertType.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/FormatText.h"

static std::map<E_AlertType, T_AlertType>& allTypes() {
    // Created at first use, so the table exists whichever file's static AlertTypes object is
    // constructed first.
    static std::map<E_AlertType, T_AlertType> types;
    return types;
}

AlertTypes::AlertTypes(std::initializer_list<std::pair<E_AlertType, T_AlertType>> types) {
    // insert keeps the entry already there, so the first listing of a number wins.
    allTypes().insert(types.begin(), types.end());
}

const T_AlertType& AlertTypes::Get(E_AlertType type) {
    static const T_AlertType plain;
    const auto found = allTypes().find(type);
    return found == allTypes().end() ? plain : found->second;
}

AlertMessage FormattedText(int id) {
    return [id](const T_AlertArguments&) { return FormatText(GetTextInfo(id), {}); };
}
