#include "desktop/VirtualMachine.h"

#include <dlfcn.h>

#include <string>

JNIEnv* startVirtualMachine(const char* classes, const char* libraries, bool attended) {
    void* library = dlopen(JVM_LIBRARY, RTLD_NOW | RTLD_GLOBAL);
    auto create = library ? reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(library, "JNI_CreateJavaVM")) : nullptr;
    if (!create) return nullptr;

    std::string classPath = std::string("-Djava.class.path=") + classes;
    std::string libraryPath = std::string("-Djava.library.path=") + libraries;
    // Java leaves the signals to the program, and does without its second compiler, since the classes are few and
    // small.
    std::string watched = std::string("-Dattended=") + (attended ? "true" : "false");
    std::string options[] = {
        classPath, libraryPath, watched, "-Xrs", "-Xmx64m", "-XX:+UseSerialGC", "-XX:TieredStopAtLevel=1"};
    JavaVMOption values[std::size(options)] = {};
    for (size_t i = 0; i < std::size(options); ++i) values[i].optionString = options[i].data();
    JavaVMInitArgs arguments = {JNI_VERSION_10, jint(std::size(options)), values, JNI_FALSE};
    JavaVM* machine = nullptr;
    void* env = nullptr;
    return create(&machine, &env, &arguments) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
}
