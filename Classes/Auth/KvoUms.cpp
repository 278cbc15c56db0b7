/*
 * Hands out one address of a list that is read once, and steps round it on request.
 */
#include "Classes/Auth/KvoUms.h"

#include "platform/Service.h"

KvoUms g_KvoUms;

static const std::vector<std::string>& urls() {
    static const auto addresses = Service::getTexts("accountServices");
    return addresses;
}

size_t KvoUms::Count() const { return urls().size(); }

std::string KvoUms::CurrentUrl() {
    if (m_index >= Count()) m_index = 0;
    return m_index < Count() ? urls()[m_index] : "";
}

void KvoUms::Next() {
    // Of three addresses, 2 leads back to 0; an empty list would mean division by zero.
    if (Count()) m_index = (m_index + 1) % Count();
}
