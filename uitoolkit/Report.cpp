/*
 * Logs a fault once for each place and wording, however often it is met while the program runs. A
 * place is a dotted path of canvas names, headed by the layout file of their frame.
 */
#include "uitoolkit/Report.h"

#include "engine/Log.h"
#include "uitoolkit/D_Frame.h"

std::string DescribeControl(const D_Control* control) {
    std::string path = control->GetName();
    const D_Canvas* canvas = control->GetCanvas();
    // Stops at the outermost canvas, which goes before the colon and not into the path.
    for (; canvas && canvas->GetCanvas(); canvas = canvas->GetCanvas()) path = canvas->GetName() + '.' + path;
    if (!canvas) return path;
    const D_Frame* frame = D_UI::m_pThis->FindFrame(canvas);
    return (frame ? frame->GetFile() : canvas->GetName()) + ": " + path;
}

void ReportOnce(const std::string& where, const std::string& fault) {
    static std::set<std::string> said;
    if (said.insert(where + fault).second) engine::log("%s: %s", where.c_str(), fault.c_str());
}

void ReportMissing(const char* table, int number) {
    if (number) ReportOnce(table, "no number " + std::to_string(number));
}
