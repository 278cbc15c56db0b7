/*
 * Turns a C++ call into a call of a static Java method. The kinds held by the argument and result
 * variants decide everything: they spell the JNI signature, choose how a value is converted, and
 * pick the JNI function that makes the call. The answer is written back into the same result
 * variant, so its kind never changes on the way. A layer set by setApplicationLayer takes over
 * before JNI is touched.
 */
#include "platform/ApplicationLayer.h"

#include "Classes/AppDelegate.h"
#include "engine/Files.h"
#include "engine/Jni.h"
#include "platform/PlatformImpl.h"

using namespace engine;

// Empty unless set, and an empty function set later brings the calls back to Java.
static ApplicationLayer s_layer;

void setApplicationLayer(ApplicationLayer layer) { s_layer = std::move(layer); }

namespace {

constexpr const char* JavaText = "Ljava/lang/String;";

// The Java type of a C++ type.
struct Signature {
    const char* operator()(std::monostate) const { return "V"; }
    const char* operator()(int) const { return "I"; }
    const char* operator()(bool) const { return "Z"; }
    const char* operator()(float) const { return "F"; }
    // Serves a std::string result too, which converts to a view when the variant is visited.
    const char* operator()(std::string_view) const { return JavaText; }
    const char* operator()(std::span<const u8>) const { return "[B"; }
};

struct ToJava {
    JNIEnv* env;
    jvalue operator()(int value) const { return {.i = value}; }
    jvalue operator()(bool value) const { return {.z = value}; }
    jvalue operator()(float value) const { return {.f = value}; }
    // Makes a local reference, which lives until callJava pops its frame.
    jvalue operator()(std::string_view text) const { return {.l = jni::toJava(env, text)}; }
    jvalue operator()(std::span<const u8> bytes) const {
        jbyteArray array = env->NewByteArray(jsize(bytes.size()));
        if (array) env->SetByteArrayRegion(array, 0, jsize(bytes.size()), reinterpret_cast<const jbyte*>(bytes.data()));
        return {.l = array};
    }
};

struct Call {
    const jni::StaticMethod& method;
    const jvalue* arguments;
    void operator()(std::monostate) const { method.env->CallStaticVoidMethodA(method.owner, method.id, arguments); }
    void operator()(int& result) const {
        result = method.env->CallStaticIntMethodA(method.owner, method.id, arguments);
    }
    void operator()(bool& result) const {
        result = method.env->CallStaticBooleanMethodA(method.owner, method.id, arguments) == JNI_TRUE;
    }
    void operator()(std::string& result) const {
        auto text = static_cast<jstring>(method.env->CallStaticObjectMethodA(method.owner, method.id, arguments));
        // After an exception the returned reference must not be used, so the result stays empty.
        if (!method.env->ExceptionCheck()) result = jni::fromJava(method.env, text);
    }
};

}  // namespace

bool callJava(const char* name, std::span<const JavaArgument> arguments, JavaResult& result) {
    if (s_layer) return s_layer(name, arguments, result);

    // An int, a float and a text with a void result give "(IFLjava/lang/String;)V". Java finds
    // overloads by this text, so a changed argument type in the header looks for another method.
    std::string signature = "(";
    for (const JavaArgument& argument : arguments) signature += std::visit(Signature{}, argument);
    signature += ")";
    signature += std::visit(Signature{}, result);
    jni::StaticMethod method;
    if (!jni::findStatic(method, "com/InvokeHelper", name, signature.c_str())) return false;

    JNIEnv* env = method.env;
    // Room for one reference per argument and one for a returned string: three arguments ask for
    // 4.
    if (env->PushLocalFrame(jint(arguments.size()) + 1) != JNI_OK) return false;
    std::vector<jvalue> values;
    for (const JavaArgument& argument : arguments) values.push_back(std::visit(ToJava{env}, argument));
    std::visit(Call{method, values.data()}, result);
    const bool isDone = !jni::hasFailed(env, name);
    // Frees the references made since the push. A returned string has been copied into the result
    // by now.
    env->PopLocalFrame(nullptr);
    return isDone;
}

std::string android_GetSDWritablePath() {
    constexpr JavaMethod<std::string()> path{"GetSDWritablePath"};
    std::string folder = path();
    // An empty answer may also mean that the Java method is absent or has failed.
    return folder.empty() ? Files::instance()->getWritablePath() : folder;
}

void android_OpenBrowserSkip(const std::string& page) {
    constexpr JavaMethod<bool(std::string)> openBrowserSkip{"openBrowserSkip"};
    if (openBrowserSkip(page)) return;
    // The browser doesn't tell when it is closed, so nothing else would hide the mask.
    PlatformImpl::getInstance()->HideMask();
    // Set only on this second way, and before the call that leaves for the browser.
    AppDelegate::isAtBrowser = true;
    android_BrowserToJump(page);
}
