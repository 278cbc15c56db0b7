// Senders and handlers of messages, for the handler files in Classes/Net/NetCenter.
//
// A request is a record in the feature's header (Record.h), which the stand-in server answers by the same names. Its
// sender fills it; the head, the sequence id and the player's own id, `me`, are set here.
//   void RequestArtifactFormal(int id) { send(MSG_REQUEST_ARTIFACTFORMAL{.artifact = id}); }
// The message with the next number answers, unless the sender names another, or none:
//   void RequestSpeedSoldier(int barracks) { send(MSG_REQUEST_SPEEDSOLDIER{.barracks = barracks}, answeredBy<1401>); }
//
// A handler is one line too, which also enters it into the dispatch table:
//   RESP(2384, ConsortiaTechInfo, Player_Consortia);   // RespConsortiaTechInfo gives the record to
//                                                      // Player_Consortia::Server_RespConsortiaTechInfo
//   HANDLER(1004, RespActive, ActiveAnswer) { Stage::m_pThis->SetServerTime(m->serverTime, m->value); }
#pragma once
#include "Classes/Net/Operation.h"

// ---- senders

u64 myUserId();
u32 nextSequence();
// Now: flushes the queue. Question: takes and changes nothing, so it's sent once more if its answer was lost.
enum class Way { Queued, Now, Question };
constexpr int SequenceAt = 4;  // where most messages have their sequence id

// What answers a request: its button takes no other click until then (Awaited.h).
struct Answers {
    std::span<const u16> ids;  // any of them; empty with isNamed: the button isn't held
    bool isNamed = false;      // false: the message with the next number
    bool isFree = false;       // stops no click, but the player reads when the answer is late
};
bool sendMessage(const MsgHead& message, Way way, int sequenceAt = SequenceAt, const Answers& answers = {});

template <u16... Ids>
constexpr std::array<u16, sizeof...(Ids)> idsOf{Ids...};
template <u16... Ids>
constexpr Answers answeredBy{idsOf<Ids...>, true};
constexpr Answers unanswered = answeredBy<>;  // holds no button
template <u16... Ids>
constexpr Answers freely{idsOf<Ids...>, true, true};  // may be sent as fast as the player taps

// Where several messages look the same, the id is named, too: send<3208>(request).
template <int Id, class Record>
bool send(Record& request, const Answers& answers = {}, Way way = Way::Queued) {
    static_assert(sizeof(Record) == Record::kLength && Record::kLength <= 1024, "a field ends past the record");
    if constexpr (requires { request.me; }) request.me = myUserId();
    request.head = {Record::kLength, Id};
    const u32 sequence = nextSequence();
    std::memcpy(request.bytes + SequenceAt, &sequence, sizeof sequence);
    return sendMessage(request.head, way, SequenceAt, answers);
}
template <class Record>
bool send(Record request, const Answers& answers = {}, Way way = Way::Queued) {
    static_assert(Record::kIds[0] && !Record::kIds[1], "which message?");
    return send<Record::kIds[0]>(request, answers, way);
}

// A few requests have their sequence id at a place of its own.
template <class Record>
void sendWithSequenceAt(int place, Record request, const Answers& answers = {}, Way way = Way::Queued) {
    request.head = {Record::kLength, Record::kIds[0]};
    request.me = myUserId();
    request.sequence = nextSequence();
    sendMessage(request.head, way, place, answers);
}

// Without fields, or with the player's own id alone:
//   void RequestSpeedUpgradeSoldier() { send<1415, 8>(answeredBy<1413>); }
//   void RequestConsortiaQuickJoin() { send(Mine<2379, 20>{}); }
template <int Id, int Length>
union Fieldless {
    RECORD(Length, Id);
};
template <int Id, int Length>
union Mine {
    RECORD(Length, Id);
    AT(8, u64 me);
};
template <int Id, int Length>
bool send(const Answers& answers = {}, Way way = Way::Queued) {
    return send(Fieldless<Id, Length>{}, answers, way);
}

// A question takes and changes nothing, so it is sent once more if its answer was lost with the line:
//   void RequestPWRank() { sendQuestion<4456, 16>(); }
template <int Id, class Record>
bool sendQuestion(Record& request, const Answers& answers = {}) {
    return send<Id>(request, answers, Way::Question);
}
template <class Record>
bool sendQuestion(const Record& request, const Answers& answers = {}) {
    return send(request, answers, Way::Question);
}
template <int Id, int Length>
bool sendQuestion(const Answers& answers = {}) {
    return send<Id, Length>(answers, Way::Question);
}

// An operation with up to five numbers has no usual answer: sendOperation<4234>(45) names it.
template <u16... Ids, class... Numbers>
bool sendOperation(u32 operation, Numbers... numbers) {
    return send(MSG_REQUEST_OPERATION{.operation = operation, .numbers = {static_cast<i32>(numbers)...}},
                answeredBy<Ids...>);
}
template <u16... Ids, class... Numbers>
bool sendOperationQuestion(u32 operation, Numbers... numbers) {
    return sendQuestion(MSG_REQUEST_OPERATION{.operation = operation, .numbers = {static_cast<i32>(numbers)...}},
                        answeredBy<Ids...>);
}

// ---- handlers

// A row of the dispatch table. Rows link themselves in while the program is loaded.
struct Route {
    using Handler = void (*)(const char* message);
    u32 id;
    Handler run;
    const Route* next;
    static inline constinit const Route* first = nullptr;
    Route(u32 id, Handler run) : id(id), run(run), next(first) { first = this; }
};
Route::Handler findRoute(u32 id);  // null when no feature handles the message

template <class Feature>
Feature* my();  // a feature of the player's own data

// The only object of a class: m_pThis, Instance() or GetInstance(), or else a feature of the player's own data.
template <class T>
T* object() {
    if constexpr (requires { T::m_pThis; })
        return T::m_pThis;
    else if constexpr (requires { T::Instance(); })
        return T::Instance();
    else if constexpr (requires { T::GetInstance(); })
        return T::GetInstance();
    else
        return my<T>();
}

// The received message as a record. Its buffer has 1024 bytes, zeros after the message, so every record fits.
template <class Record = const char>
Record* as(const char* message) {
    if constexpr (std::is_same_v<Record, const char>) {
        return message;
    } else {
        static_assert(sizeof(Record) == Record::kLength && sizeof(Record) <= 1024, "a field ends past the record");
        return reinterpret_cast<Record*>(const_cast<char*>(message));
    }
}

// True if Record is the layout of message Id. A record that names no messages fits any.
template <u32 Id, class Record = const char>
constexpr bool isSo() {
    if constexpr (requires { Record::kIds; })
        return !Record::kIds[0] || std::ranges::count(Record::kIds, Id);
    else
        return true;
}

template <u32 Id, class T, class Result, class Owner, class Record>
void pass(Result (Owner::*method)(Record*), const char* message) {
    static_assert(isSo<Id, Record>(), "the record belongs to other messages");
    (object<T>()->*method)(as<Record>(message));
}

// Defines the free handler Name with the body that follows; m is the record, or the bytes if no record is named.
#define HANDLER(Id, Name, ...)                                               \
    static_assert(isSo<Id __VA_OPT__(, ) __VA_ARGS__>());                    \
    static void handle##Id(decltype(as<__VA_ARGS__>("")) m);                 \
    void Name(const char* message) { handle##Id(as<__VA_ARGS__>(message)); } \
    static const Route route##Id{Id, Name};                                  \
    static void handle##Id([[maybe_unused]] decltype(as<__VA_ARGS__>("")) m)

#define RESP_TO(Id, Name, Class, Method)                                         \
    void Name(const char* message) { pass<Id, Class>(&Class::Method, message); } \
    static const Route route##Id { Id, Name }

#define RESP(Id, Message, Class) RESP_TO(Id, Resp##Message, Class, Server_Resp##Message)
