/*
 * Sends messages through NetMessage and finds the handler for a received one by its id.
 * sendMessage asks Awaited before a message goes out and reports to it afterwards; findRoute turns
 * the linked Route rows into a table on its first call.
 */
#include "Classes/Net/Message.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetMessage.h"
#include "engine/Log.h"

u32 nextSequence() { return NetMessage::Instance()->GetSeqId(); }

bool sendMessage(const MsgHead& message, Way way, int sequenceAt, const Answers& answers) {
    if (Awaited::IsRepeated(message, sequenceAt, answers)) return false;
    if (!NetMessage::Instance()->SendNetMessage(message, way == Way::Now)) return false;
    // Reached only when the message went out, so a failed send isn't awaited and may be tried
    // again.
    Awaited::Sent(message, sequenceAt, answers, way == Way::Question);
    return true;
}

u64 myUserId() { return GetMainPlayer()->GetUserId(); }

Route::Handler findRoute(u32 id) {
    static const std::vector<Route::Handler> table = [] {
        std::vector<Route::Handler> table;
        for (const Route* route = Route::first; route; route = route->next) {
            // The id is the index: a first row of 6062 makes 6063 entries, with null in the gaps.
            if (route->id >= table.size()) table.resize(route->id + 1);
            if (table[route->id]) {
                engine::log("message %u has two handlers", route->id);
                abort();
            }
            table[route->id] = route->run;
        }
        return table;
    }();
    return id < table.size() ? table[id] : nullptr;
}
