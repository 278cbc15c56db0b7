// Every kind of action that is paid for: what the dialog is given, what goes out once it is confirmed, and whether the
// screen that asked comes back.
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";
constexpr int Price = 5;
constexpr u8 NoGoblin = 255;  // is chosen on the screen

struct Caller : BaseFrame {
    void ShowFrame() override { ++returns; }
    int returns = 0;
};

enum E_Then { Stays, Returns, Answers };  // answers: the screen that asked carries it out

struct Payment {
    int type;
    std::vector<int> order;
    E_Then then;
    std::vector<Message> requests;
};

std::vector<Payment> all() {
    const i64 me = GetUserId();
    const int alliance = GetMainPlayer()->GetConsortiaMySelf()->consortiaId;
    const auto operation = [](int number, int first, int second = 0) {
        return Message(1072, 40).set<i32>(16, number).set<i32>(20, first).set<i32>(24, second);
    };
    const auto spell = [](int id) { return Message(1605, 16).set<i32>(8, id).set<u8>(12, 1); };
    const auto diamonds = [](int kind, int first, int second) {
        return Message(6526, 36).set<i32>(16, kind).set<i32>(20, first).set<i32>(24, second);
    };
    return {
        {1,
         {8, 0, 12, 14},
         Stays,
         {Message(1300, 24).set<i32>(8, 8).set<i32>(12, -1).set<u16>(16, 12).set<u16>(18, 14).set<i32>(20, 1)}},
        {2, {7, 0}, Stays, {Message(1300, 24).set<i32>(12, 7).set<i32>(20, 1)}},
        {3, {7, 0}, Stays, {Message(1325, 16).set<i32>(8, 7).set<i32>(12, 1)}},
        {4, {7, 9}, Stays, {Message(1321, 16).set<i32>(8, 7).set<i32>(12, 9)}},
        {5, {3, 7, 9}, Returns, {spell(3), spell(7), spell(9)}},
        {6, {3}, Returns, {Message(1600, 16).set<i32>(8, 3).set<u8>(12, 1)}},
        {7, {1, 2, 3}, Returns, {Message(1403, 18).set<i32>(8, 1).set<i32>(12, 2).set<u8>(16, 3).set<u8>(17, 1)}},
        {8, {2}, Returns, {Message(1411, 12).set<i32>(8, 2)}},
        {9, {}, Stays, {Message(1328, 8)}},
        {10, {7}, Stays, {Message(1311, 12).set<i32>(8, 7)}},
        {11, {7}, Stays, {Message(1414, 12).set<i32>(8, 7)}},
        {12, {}, Returns, {Message(1415, 8)}},
        {13, {0}, Returns, {Message(1607, 8)}},
        {14, {}, Returns, {Message(1512, 12).set<u8>(8, 1)}},
        {15, {1, 2, 3}, Returns, {Message(1323, 16).set<i32>(8, 1).set<i32>(12, 2)}},
        {16, {4, 8}, Returns, {Message(1331, 16).set<i32>(12, 4)}},
        {17, {}, Returns, {Message(1807, 8)}},
        {18,
         {3, 4, 5, 6, 7},
         Stays,
         {Message(1333, 216)
              .set<i32>(8, 5)
              .set<u16>(12, 3)
              .set<u16>(14, 4)
              .set<u16>(16, 5)
              .set<u16>(18, 6)
              .set<u16>(20, 7)
              .set<u8>(212, 1)}},
        {20, {601}, Returns, {Message(1510, 12).set<i32>(8, 601)}},
        {23, {7}, Stays, {Message(1518, 12).set<i32>(8, 7)}},
        {24, {4, 9}, Returns, {Message(2212, 24).set<i32>(16, 1).set<i32>(20, 4)}},
        {25, {4, 9}, Returns, {Message(2212, 24).set<i32>(16, 2).set<i32>(20, 9)}},
        {26, {4, 9}, Returns, {Message(2212, 24).set<i32>(16, 0).set<i32>(20, 4)}},
        {29, {}, Stays, {Message(1750, 64).set<i64>(8, me).set<u8>(56, 1)}},
        {30, {}, Stays, {Message(1121, 204).set<i32>(24, alliance).set<u8>(28, 3)}},
        {31, {4, 1, 5}, Stays, {Message(1920, 10).set<u16>(8, 4)}},
        {32, {4}, Stays, {Message(1921, 8)}},
        {33, {4, 1, 1, 0}, Stays, {Message(1923, 10).set<u16>(8, 4)}},
        {34, {}, Stays, {Message(1926, 8), Message(1921, 8)}},
        {35, {4}, Stays, {Message(2508, 12).set<i32>(8, 4)}},
        {36, {1, 5, 11}, Returns, {Message(2512, 8)}},
        {37, {}, Returns, {Message(2518, 12).set<u16>(8, 5)}},
        {38, {}, Stays, {Message(2123, 8)}},
        {39, {10, 3}, Stays, {Message(2114, 8)}},
        {40, {3}, Stays, {}},  // spells are sold for gold alone
        {41, {1}, Returns, {}},
        {42, {1}, Returns, {}},
        {43, {}, Stays, {}},
        {52, {4}, Returns, {Message(1934, 10).set<u16>(8, 4)}},
        {53, {4}, Returns, {Message(3409, 12).set<u16>(8, 4).set<u8>(10, 1)}},
        {54, {1, 2, 3}, Stays, {Message(3407, 13).set<u16>(8, 1).set<u16>(10, 2).set<u8>(12, 3)}},
        {55,
         {4, 5, 12, 14},
         Stays,
         {Message(3505, 40)
              .set<i64>(8, me)
              .set<i32>(16, alliance)
              .set<i32>(24, 4)
              .set<i32>(28, 5)
              .set<u16>(32, 12)
              .set<u16>(34, 14)}},
        {56,
         {4, 1},
         Returns,
         {Message(3512, 24).set<i64>(8, me).set<i32>(16, alliance).set<u16>(20, 4).set<u8>(22, 1)}},
        {57, {4}, Returns, {Message(3654, 12)}},
        {58, {4}, Stays, {Message(3654, 12).set<u8>(8, 4)}},
        {59, {0}, Answers, {}},
        {60, {1}, Answers, {}},
        {61, {1, 3, 2}, Answers, {}},
        {62, {2}, Answers, {}},
        {63, {}, Stays, {}},
        {64, {300}, Stays, {Message(3852, 19).set<u16>(16, 300).set<u8>(18, 1)}},
        {66, {}, Returns, {}},
        {69, {4, 10}, Returns, {Message(6092, 28).set<u8>(26, 4).set<u8>(27, 10)}},
        {70, {4}, Returns, {Message(1672, 12).set<u8>(8, 1).set<u8>(9, 4)}},
        {71, {1, 5}, Stays, {Message(1234, 12).set<u8>(8, 1)}},
        {72, {4}, Returns, {Message(1065, 9).set<u8>(8, 4)}},
        {73, {Price, 1, 2, 3}, Stays, {diamonds(21, -1, -1)}},
        {84, {1, 0, Price}, Answers, {}},
        {85, {}, Returns, {}},
        {92, {4}, Returns, {Message(1867, 13).set<i32>(8, 4).set<u8>(12, 1)}},
        {93, {4}, Returns, {Message(1867, 13)}},
        {94, {601}, Returns, {Message(3544, 24).set<u16>(20, 601)}},
        {95, {1}, Stays, {Message(1420, 1003).set<u8>(1001, 1)}},
        {96, {1}, Stays, {Message(1420, 1003).set<u8>(1001, 1).set<u8>(1002, 1)}},
        {97, {}, Answers, {}},
        {98, {4, 0}, Returns, {Message(2528, 10).set<u8>(8, 4)}},
        {99, {}, Stays, {}},
        {100, {1, 2, 3}, Stays, {}},
        {101, {4, 5}, Returns, {Message(6148, 28).set<u8>(26, 4).set<u8>(27, 5)}},
        {102, {4}, Returns, {Message(6158, 21).set<u8>(20, 4)}},
        {103, {4}, Returns, {Message(6156, 27).set<u8>(26, 4)}},
        {104, {}, Returns, {Message(3633, 9).set<u8>(8, 1)}},
        {105, {}, Returns, {Message(3633, 9)}},
        {106, {4}, Returns, {Message(1974, 9).set<u8>(8, 4)}},
        {107, {4, 5}, Returns, {Message(1947, 10).set<u8>(8, 4).set<u8>(9, 5)}},
        {108, {4}, Returns, {Message(6179, 9).set<u8>(8, 4)}},
        {110, {4}, Returns, {Message(1533, 428).set<i32>(8, 4).set<u8>(425, 1)}},
        {111, {4}, Returns, {Message(2734, 21).set<u8>(16, 4).set<u8>(17, 1)}},
        {112, {}, Stays, {}},
        {113,
         {1, 2, 3, 4},
         Returns,
         {Message(6307, 20).set<u16>(8, 4).set<u8>(10, 1).set<i32>(12, 3).set<u16>(16, 1).set<u16>(18, 2)}},
        {114,
         {1, 2, 3, 4},
         Returns,
         {Message(6309, 20).set<u16>(8, 4).set<u8>(10, 1).set<i32>(12, 3).set<u16>(16, 1).set<u16>(18, 2)}},
        {115, {}, Returns, {Message(1350, 13).set<i32>(8, -2).set<u8>(12, NoGoblin)}},
        {116, {}, Returns, {Message(1346, 16).set<i32>(8, -2).set<u8>(12, 1).set<u8>(13, NoGoblin)}},
        {117, {4, 68}, Returns, {Message(4372, 84).set<u8>(80, 4).set<u8>(82, 4)}},
        {118, {4, 5}, Returns, {Message(6354, 12).set<u16>(8, 4).set<u8>(10, 5).set<u8>(11, 1)}},
        {119, {4}, Returns, {Message(3245, 20).set<u8>(16, 4)}},
        {120, {4}, Returns, {Message(3243, 20).set<u8>(16, 4).set<u8>(17, 1)}},
        {121, {4}, Returns, {Message(6358, 12).set<u16>(8, 4).set<u8>(10, 1)}},
        {122, {Price, 33, 4, -1}, Stays, {diamonds(33, 4, -1)}},
        {124, {}, Returns, {operation(15, 0)}},
        {125, {159, 4}, Stays, {Message(6535, 20).set<u8>(17, 4).set<u8>(18, 1)}},
        {126, {158, 0, 9}, Stays, {Message(6531, 19).set<u8>(17, 1).set<u8>(18, 1)}},
        {127, {4}, Stays, {}},  // nobody enrols just now
        {128, {4}, Returns, {Message(3409, 12).set<u16>(8, 4).set<u8>(11, 3)}},
        {129, {3, 300, 4}, Stays, {Message(6604, 24).set<i32>(16, 300).set<u8>(20, 4).set<u8>(21, 1)}},
        {130, {}, Stays, {Message(3436, 16).set<u8>(12, 1)}},
        {132, {4, 2}, Stays, {operation(39, 4, 2)}},
        {133, {4}, Stays, {Message(6205, 40).set<i64>(8, me).set<u8>(36, 4)}},
        {134, {}, Stays, {Message(2171, 8)}},
        {135, {Price, 61}, Stays, {Message(6569, 8)}},
        {136, {Price, 62, 4}, Stays, {Message(6571, 9).set<u8>(8, 4)}},
        {137, {3, 4, 5}, Stays, {Message(6574, 28).set<u8>(16, 4).set<u8>(18, 5)}},
        {138, {Price, 4}, Stays, {Message(6584, 24).set<u8>(16, 4)}},
        {139, {Price, 4, 2, 4}, Stays, {Message(6582, 28).set<u8>(16, 4).set<u8>(17, 2)}},
        {140, {Price, 4, 2}, Stays, {Message(6624, 24).set<i64>(8, me).set<u8>(20, 2).set<u8>(22, 4)}},
        {141, {3, Price, 14, 2}, Stays, {Message(4243, 256).set<u8>(243, 14).set<u8>(248, 2)}},
        {142, {}, Stays, {operation(53, 2)}},
        {143, {}, Answers, {}},
    };
}

// What differs reads as "1300, 24 bytes: 8=7 20=1".
std::string describe(Message message) {
    message.set<u32>(4, 0);  // which one it is in the session
    std::string text = FormatText("%d, %d bytes:", {message.id(), message.bytes().size()});
    for (size_t i = 4; i < message.bytes().size(); ++i)
        if (const int byte = u8(message.bytes()[i])) text += FormatText(" %d=%d", {i, byte});
    return text;
}

std::vector<std::string> describe(const std::vector<Message>& messages, const std::set<u16>& which) {
    std::vector<std::string> texts;
    for (const Message& message : messages)
        if (which.contains(message.id())) texts.push_back(describe(message));
    return texts;
}

}  // namespace

TEST(PaidActions, ShowTheirPriceAndSendTheirRequest) {
    Game game;
    game.enterCity();
    change(*game.server->player(), sample::Credit, 100000);
    change(*game.server->player(), sample::Diamonds, 100000);
    game.run(0.5f);
    const std::vector<Payment> payments = all();
    std::set<u16> known;
    for (const Payment& payment : payments)
        for (const Message& request : payment.requests) known.insert(request.id());
    for (const auto& [type, order, then, requests] : payments) {
        SCOPED_TRACE(type);
        FrameManager::m_pThis->PopToMain();
        game.run(0.1f);
        game.requests();
        Caller caller;
        PayAlertFrame* dialog = PayAlertFrame::m_pThis;
        dialog->DoPay(Pay_Credit, Price, E_PayAlertType(type), order, &caller);
        ASSERT_TRUE(dialog->IsShow());
        game.control("PayAlertFrame", Button)->TriggerClick();
        EXPECT_FALSE(dialog->IsShow());
        game.run(0.2f);
        EXPECT_EQ(describe(game.requests(), known), describe(requests, known));
        EXPECT_EQ(caller.returns, then != Stays);
        EXPECT_EQ(dialog->GetReturnValue(), then == Answers ? 1 : -1);
    }
}
