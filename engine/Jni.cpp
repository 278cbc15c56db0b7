/*
 * Lets C++ call static methods of the Java application layer from any thread. setVirtualMachine()
 * has to come first; environment() then gives each thread its JNIEnv, and findStatic() uses it to
 * look up class and method. After the call itself, hasFailed() clears a Java exception, which
 * would otherwise disturb the next JNI call. tellRenderer() shows the whole sequence, and the two
 * string functions convert arguments and results.
 */
#include "engine/Jni.h"

#include <mutex>

#include "engine/Label.h"
#include "engine/Log.h"

namespace engine::jni {

static JavaVM* s_machine = nullptr;

void setVirtualMachine(JavaVM* machine) { s_machine = machine; }

namespace {

// Detaches a thread of ours from Java when the thread ends.
struct Attachment {
    // Set only by environment() after GetEnv() has failed, so threads that were attached already
    // aren't detached here.
    JNIEnv* env = nullptr;
    ~Attachment() {
        if (env && s_machine) s_machine->DetachCurrentThread();
    }
};

// A phone's headers take a JNIEnv** there, a desktop's a void**.
template <class Environment>
JNIEnv* attach(jint (JavaVM::*attachThread)(Environment**, void*)) {
    Environment* env = nullptr;
    return (s_machine->*attachThread)(&env, nullptr) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
}

}  // namespace

JNIEnv* environment() {
    if (!s_machine) return nullptr;
    void* env = nullptr;
    if (s_machine->GetEnv(&env, JNI_VERSION_1_6) == JNI_OK) return static_cast<JNIEnv*>(env);
    // Its destructor runs when this thread ends. As a daemon, the thread doesn't hold up the end
    // of the virtual machine.
    thread_local Attachment attachment;
    return attachment.env = attach(&JavaVM::AttachCurrentThreadAsDaemon);
}

// Classes are kept for good, since threads that Java didn't start can't find the game's classes.
static jclass findClass(JNIEnv* env, const char* name) {
    static std::mutex mutex;
    static std::map<std::string, jclass, std::less<>> known;
    std::lock_guard lock(mutex);
    auto found = known.find(name);
    if (found != known.end()) return found->second;
    jclass local = env->FindClass(name);
    // A failure isn't remembered, so the next call searches again. The pending exception is left
    // for findStatic() to clear.
    if (!local) return nullptr;
    // A local reference counts only in this thread and until the native call returns; the global
    // one can be shared by all threads.
    auto kept = static_cast<jclass>(env->NewGlobalRef(local));
    env->DeleteLocalRef(local);
    known.emplace(name, kept);
    return kept;
}

// Most of the game does without a missing method, so that only the log tells of a misspelt name.
static void reportMissing(const std::string& method) {
    static std::mutex mutex;
    static std::set<std::string> known;
    std::lock_guard lock(mutex);
    // insert() reports true only for a new name, so a method that is asked for in every frame is
    // logged once.
    if (known.insert(method).second) log("the application layer has no %s", method.c_str());
}

bool findStatic(StaticMethod& method, const char* className, const char* name, const char* signature) {
    method = {.env = environment()};
    if (!method.env) return false;
    method.owner = findClass(method.env, className);
    if (method.owner) method.id = method.env->GetStaticMethodID(method.owner, name, signature);
    // Both lookups throw in Java when they find nothing, and few JNI calls are allowed while an
    // exception is pending.
    if (method.env->ExceptionCheck()) method.env->ExceptionClear();
    if (!method.id) reportMissing(std::string(className) + "." + name + signature);
    return method.id;
}

bool hasFailed(JNIEnv* env, const char* method) {
    if (!env->ExceptionCheck()) return false;
    log("the application layer failed in %s", method);
    env->ExceptionDescribe();
    env->ExceptionClear();
    return true;
}

void tellRenderer(const char* name, const char* signature, jvalue value) {
    StaticMethod method;
    if (!findStatic(method, "com/GameRenderer", name, signature)) return;
    // The A variant reads its arguments from an array; the address of the one value serves as an
    // array of length 1.
    method.env->CallStaticVoidMethodA(method.owner, method.id, &value);
    hasFailed(method.env, name);
}

// NewStringUTF() would expect Java's modified UTF-8, which differs for characters beyond U+FFFF.
// Here such a character becomes two units, and the size counts both.
jstring toJava(JNIEnv* env, std::string_view text) {
    std::u16string units = utf16(text);
    return env->NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size()));
}

std::string fromJava(JNIEnv* env, jstring text) {
    if (!text) return "";
    std::u16string units(env->GetStringLength(text), 0);
    env->GetStringRegion(text, 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    return utf8(units);
}

}  // namespace engine::jni
