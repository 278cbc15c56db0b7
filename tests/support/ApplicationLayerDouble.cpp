/*
 * Answers the game's calls to the platform from a table and records each of them as text. The
 * constructor installs a handler that holds a pointer to the object, and the destructor removes
 * it. A few methods also change the double's state, so that later answers fit the earlier calls.
 */
#include "tests/support/ApplicationLayerDouble.h"

#include "Classes/Logic/Game/GameLogic.h"

// Bytes are told by their number alone, and a float has six decimals: 1.5 becomes "1.500000".
static std::string toText(const JavaArgument& argument) {
    if (auto text = std::get_if<std::string_view>(&argument)) return std::string(*text);
    if (auto number = std::get_if<int>(&argument)) return std::to_string(*number);
    if (auto number = std::get_if<float>(&argument)) return std::to_string(*number);
    if (auto flag = std::get_if<bool>(&argument)) return *flag ? "true" : "false";
    return std::to_string(std::get<std::span<const u8>>(argument).size()) + " bytes";
}

ApplicationLayerDouble::ApplicationLayerDouble()
    : answers{{"getMacAddressEx", std::string("device-1")},
              {"GetGameVersion", std::string("1.0.0")},
              {"getKey", std::string()},
              {"checkKvoCompleteState", true}} {
    setApplicationLayer([this](const char* method, std::span<const JavaArgument> arguments, JavaResult& result) {
        std::string call = std::string(method) + "(";
        for (const JavaArgument& argument : arguments)
            call += (&argument == &arguments[0] ? "" : ", ") + toText(argument);
        // Recorded before an answer is looked for, so a call that fails is noted, too.
        calls.push_back(call + ")");
        if (method == std::string_view("setAccessKey")) answers["getKey"] = toText(arguments[0]);
        // Each click signs one consent: with 1 to sign, the next check reports that none is left.
        if (method == std::string_view("agreementDialogSignClick")) --consentsToSign;
        if (method == std::string_view("checkAgreementsPendingSigningState")) {
            if (consentsToSign < 0) return false;  // the call fails
            GameLogic::m_pThis->SetAgreementSigningStatus(consentsToSign > 0, 0, {});
            return true;
        }
        auto answer = answers.find(method);
        // An answer of another type than the caller expects counts as a missing method, and the
        // result stays untouched.
        if (answer == answers.end() || answer->second.index() != result.index()) return false;
        result = answer->second;
        return true;
    });
}

ApplicationLayerDouble::~ApplicationLayerDouble() { setApplicationLayer(nullptr); }
