/*
 * Loads the Java library at run time, starts a virtual machine inside this process and returns the
 * JNIEnv of the thread that asked for it. The other functions carry texts and bytes between C++
 * and Java, and bind C++ functions to native methods of Java classes. Whatever is made for Java
 * comes back in a Passed, which gives up its local reference at the end of its scope.
 */
#include "desktop/VirtualMachine.h"

#include <SDL_stdinc.h>
#include <dlfcn.h>

JNIEnv* startVirtualMachine(const char* classes, const char* libraries, bool attended) {
    // The handle is never closed, since the machine runs from this library for as long as the
    // process lives.
    void* library = dlopen(JVM_LIBRARY, RTLD_NOW | RTLD_GLOBAL);
    auto create = library ? reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(library, "JNI_CreateJavaVM")) : nullptr;
    if (!create) return nullptr;

    std::string classPath = std::string("-Djava.class.path=") + classes;
    std::string libraryPath = std::string("-Djava.library.path=") + libraries;
    // Java leaves the signals to the program, and does without its second compiler, since the classes are few and
    // small.
    std::string watched = std::string("-Dattended=") + (attended ? "true" : "false");
    std::string options[] = {classPath,
                             libraryPath,
                             watched,
                             "-Xrs",
                             "-Xmx64m",
                             "-XX:+UseSerialGC",
                             "-XX:TieredStopAtLevel=1",
                             "--enable-native-access=ALL-UNNAMED"};
    // These values only point into the strings of `options`, so the strings must live until
    // `create` has returned.
    JavaVMOption values[std::size(options)] = {};
    for (size_t i = 0; i < std::size(options); ++i) values[i].optionString = options[i].data();
    // JNI_FALSE: an option the machine doesn't know makes the start fail instead of being passed
    // over.
    JavaVMInitArgs arguments = {JNI_VERSION_10, jint(std::size(options)), values, JNI_FALSE};
    JavaVM* machine = nullptr;
    void* env = nullptr;
    return create(&machine, &env, &arguments) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
}

// Java's own UTF-8 has another form for emojis, so texts cross the border in UTF-16, with the zeros at their ends.
Passed<jstring> toJava(JNIEnv* java, const std::string& text) {
    // The size takes in the zero at the end, which becomes a UTF-16 zero where the view stops
    // counting. "Hi" goes in as 3 bytes, comes out as 6 and gives a view of 2 units.
    const std::unique_ptr<char, decltype(&SDL_free)> units(
        SDL_iconv_string("UTF-16LE", "UTF-8", text.c_str(), text.size() + 1), SDL_free);
    const std::u16string_view view(reinterpret_cast<const char16_t*>(units.get()));
    return {java, java->NewString(reinterpret_cast<const jchar*>(view.data()), jsize(view.size()))};
}

Passed<jbyteArray> bytesToJava(JNIEnv* java, std::string_view bytes) {
    jbyteArray array = java->NewByteArray(jsize(bytes.size()));
    java->SetByteArrayRegion(array, 0, jsize(bytes.size()), reinterpret_cast<const jbyte*>(bytes.data()));
    return {java, array};
}

std::string fromJava(JNIEnv* java, jstring text) {
    // The length counts UTF-16 units, so an emoji outside the basic plane takes two. The string
    // keeps a zero behind its last unit, and the 2 bytes added below take it along.
    std::u16string units(java->GetStringLength(text), 0);
    java->GetStringRegion(text, 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    const std::unique_ptr<char, decltype(&SDL_free)> bytes(
        SDL_iconv_string("UTF-8", "UTF-16LE", reinterpret_cast<const char*>(units.data()), units.size() * 2 + 2),
        SDL_free);
    return bytes.get();
}

void answer(JNIEnv* java, jclass owner, const char* method, const char* signature, void* function) {
    const JNINativeMethod native = {const_cast<char*>(method), const_cast<char*>(signature), function};
    java->RegisterNatives(owner, &native, 1);
}
