/*
 * Shows the help text of a type in the dialog for descriptions; types count from 1, so 12 reads
 * Texts[11], and others do nothing.
 */
#include "Classes/UI/Common/NormalHelpFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"

void NormalHelpFrame::Show(BaseFrame*, E_NormalHelpType type) {
    constexpr int Texts[] = {2034,   2034,   44220,  115104, 60540, 131002,
                             133087, 133148, 133139, 133181, 2330,  38026};  // texts by type, from 1
    if (type >= 1 && size_t(type) <= std::size(Texts))
        AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, Texts[type - 1], {}, true);
}
