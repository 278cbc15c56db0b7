#pragma once
#include "engine/Std.h"

struct Answers;
struct MsgHead;

// Buttons whose last click has asked the server for something. A button takes no other click until the answer is there:
// a second tap would ask, and pay, twice. Another button can't send the same request either, because players order
// again when a dialog has closed on a silent line. What answers a request its sender says (Message.h).
class Awaited {
  public:
    explicit Awaited(const void* button) : m_before(std::exchange(s_clicked, button)) {}  // while its click is handled
    ~Awaited() { s_clicked = m_before; }
    Awaited(const Awaited&) = delete;
    Awaited& operator=(const Awaited&) = delete;

    static bool IsAny();  // true while an answer is out
    static bool IsBy(const void* button);
    static void Forget(const void* button);  // the button has left the screen
    // A question (see sendQuestion) is out that such a record answers.
    template <class Record>
    static bool IsAsked() {
        return std::ranges::any_of(Record::kIds, _isAsked);
    }
    // An earlier click has sent the same, and its answer is still out. `sequenceAt`: where the message has its sequence
    // id.
    static bool IsRepeated(const MsgHead& message, int sequenceAt, const Answers& answers);
    static void Sent(const MsgHead& message, int sequenceAt, const Answers& answers, bool isQuestion = false);
    static void Arrived(const MsgHead& answer);
    // A silent line is taken up again. The server has got the requests up to `received`, and has repeated what it still
    // knew of its answers. Later requests are sent once more anyway.
    static bool HasLost(u32 received);  // true: what such a request has brought shows only after a new login
    static void Resume(u32 received);   // asks such questions again (sendQuestion)
    static void Clear();

    // An answer that comes in several messages is there with the last of them:
    //   static const Awaited::Pages s_pages(1147, [](const char* page) { return as<...>(page)->isLast == 1; });
    struct Pages {
        Pages(u16 answer, bool (*isLast)(const char* message));
    };

    static constexpr int StillWaits = 914250;  // what the player reads when an answer is late
    // Hears of requests that no answer has ended, but the server's sign of life. It has refused them without a word, or
    // their senders don't know their answers.
    static std::function<void(const MsgHead& request)> missed;

  private:
    static bool _isAsked(u16 answer);

    const void* m_before;
    static inline const void* s_clicked = nullptr;
};
