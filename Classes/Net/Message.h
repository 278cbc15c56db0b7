// Senders and handlers of messages, for the handler files in Classes/Net/NetCenter.
//
// A request is a record in the feature's header (Record.h), which the stand-in server answers by the same names. Its
// sender fills it; the head and the sequence id are set here.
//   void RequestArtifactFormal(int id) { send(MSG_REQUEST_ARTIFACTFORMAL{.artifact = id}); }
// Without fields it needs none: send<1415, 8>().
// The message with the next number answers, unless the sender names another, or none:
//   void RequestFreeRelics(int id) { send(MSG_REQUEST_FREERELICS{.pool = id}, answeredBy<2536>); }
//
// A handler is one line too, which also enters it into the dispatch table:
//   RESP(2384, ConsortiaTechInfo, Player_Consortia);   // RespConsortiaTechInfo gives the record to
//                                                      // Player_Consortia::Server_RespConsortiaTechInfo
//   HANDLER(4220, RespArtifactInfo, MSG_RESP_ARTIFACT_INFO) { whose(m->owner)->Server_RespArtifactInfo(m); }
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

// The bytes of a message that a part fills.
struct Place {
    int begin, end;
};

// Parts that fill no bytes, but say what answers the request.
template <bool IsFree, u16... Ids>
struct AnsweredBy {
    static constexpr std::array<Place, 0> places{};
    static constexpr std::array<u16, sizeof...(Ids)> ids{Ids...};
    static constexpr Answers answers() { return {ids, true, IsFree}; }
    constexpr operator Answers() const { return answers(); }
    void write(u8*) const {}
};
template <u16... Ids>
constexpr AnsweredBy<false, Ids...> answeredBy{};
constexpr AnsweredBy<false> unanswered{};  // holds no button
template <u16... Ids>
constexpr AnsweredBy<true, Ids...> freely{};  // may be sent as fast as the player taps

template <class... Parts>
constexpr Answers answersOf() {
    Answers answers;
    (..., [&] {
        if constexpr (requires { Parts::answers(); }) answers = Parts::answers();
    }());
    return answers;
}

template <int Offset, class T>
struct Put {
    static constexpr std::array places{Place{Offset, Offset + int{sizeof(T)}}};
    T value;
    void write(u8* message) const { std::memcpy(message + Offset, &value, sizeof value); }
};
template <int Offset, class T, class V>
Put<Offset, T> put(V value) {
    return {static_cast<T>(value)};
}

// The player's id; most requests carry it at 8.
template <int Offset = 8>
Put<Offset, u64> me() {
    return {myUserId()};
}

// A text, cut to one byte less than its room, so that a zero follows.
template <int Offset, int Size>
struct PutText {
    static constexpr std::array places{Place{Offset, Offset + Size}};
    std::string_view value;
    void write(u8* message) const {
        WholeLetters(value.substr(0, Size - 1)).copy(reinterpret_cast<char*>(message) + Offset, Size - 1);
    }
};
template <int Offset, int Size>
PutText<Offset, Size> text(std::string_view value) {
    return {value};
}

// A list, cut to its room; counted<Offset, Type>() also writes the number of entries.
template <int Offset, class T, int Room, class Values>
struct PutList {
    static constexpr std::array places{Place{Offset, Offset + Room* int{sizeof(T)}}};
    const Values& values;
    size_t write(u8* message) const {
        size_t count = 0;
        for (const auto& value : values) {
            if (count == Room) break;
            Put<0, T>{static_cast<T>(value)}.write(message + Offset + count++ * sizeof(T));
        }
        return count;
    }

    template <int CountOffset, class Count>
    struct Counted {
        static constexpr std::array places{PutList::places[0], Put<CountOffset, Count>::places[0]};
        PutList list;
        void write(u8* message) const { put<CountOffset, Count>(list.write(message)).write(message); }
    };
    template <int CountOffset, class Count>
    Counted<CountOffset, Count> counted() const {
        return {*this};
    }
};
template <int Offset, class T, int Room, class Values>
PutList<Offset, T, Room, Values> list(const Values& values) {
    return {values};
}

// True if all parts lie within the message and none overlap.
template <int Length, class... Parts>
consteval bool fit() {
    std::array<bool, Length> taken{true, true, true, true};  // the head
    auto take = [&](Place place) {
        for (int i = place.begin; i < place.end; ++i)
            if (i >= Length || std::exchange(taken[i], true)) return false;
        return true;
    };
    return (std::ranges::all_of(Parts::places, take) && ...);
}

// Sends a message as its parts fill it: the login's have no sequence id.
template <int Id, int Length, int SequenceOffset = SequenceAt, class... Parts>
bool sendPlain(Way way, const Parts&... parts) {
    static_assert(Length <= 1024 && fit<Length, Parts...>(), "a field ends past the message or lies on another");
    u8 message[Length] = {};
    const MsgHead head{Length, Id};
    std::memcpy(message, &head, sizeof head);
    (parts.write(message), ...);
    return sendMessage(*reinterpret_cast<const MsgHead*>(message), way, SequenceOffset, answersOf<Parts...>());
}
template <int Id, int Length, int SequenceOffset = SequenceAt, class... Parts>
bool send(const Parts&... parts) {
    return sendPlain<Id, Length, SequenceOffset>(Way::Queued, put<SequenceOffset, u32>(nextSequence()), parts...);
}
template <int Id, int Length, int SequenceOffset = SequenceAt, class... Parts>
bool sendNow(const Parts&... parts) {
    return sendPlain<Id, Length, SequenceOffset>(Way::Now, put<SequenceOffset, u32>(nextSequence()), parts...);
}

// A question takes and changes nothing, so it is sent once more if its answer was lost with the line:
//   void RequestPWRank() { sendQuestion<4456, 16>(); }
template <int Id, int Length, int SequenceOffset = SequenceAt, class... Parts>
bool sendQuestion(const Parts&... parts) {
    return sendPlain<Id, Length, SequenceOffset>(Way::Question, put<SequenceOffset, u32>(nextSequence()), parts...);
}

// Sends a record that the caller has filled. The head and the sequence id are set here.
template <int Id, class Record>
bool send(Record& record, const Answers& answers = {}, Way way = Way::Queued) {
    static_assert(sizeof(Record) == Record::kLength, "a field ends past the record");
    record.head = {Record::kLength, Id};
    put<SequenceAt, u32>(nextSequence()).write(record.bytes);
    return sendMessage(record.head, way, SequenceAt, answers);
}
template <int Id, class Record>
bool sendQuestion(Record& record, const Answers& answers = {}) {
    return send<Id>(record, answers, Way::Question);
}

// Sends a request whose record names its id. The player's own id is set here, where the record has it as `me`.
template <class Record>
bool send(Record request, const Answers& answers = {}, Way way = Way::Queued) {
    static_assert(Record::kIds[0] && !Record::kIds[1], "which message?");
    if constexpr (requires { request.me; }) request.me = myUserId();
    return send<Record::kIds[0]>(request, answers, way);
}
template <class Record>
bool sendQuestion(const Record& request, const Answers& answers = {}) {
    return send(request, answers, Way::Question);
}
template <class Record>
bool sendNow(const Record& request, const Answers& answers = {}) {
    return send(request, answers, Way::Now);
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
