#pragma once
#include <jni.h>

#include "engine/Std.h"

// Starts the Java virtual machine of this process. Its classes find the game's library by System.loadLibrary.
// attended: a player is there who can answer questions. Null if there is no virtual machine.
JNIEnv* startVirtualMachine(const char* classes, const char* libraries, bool attended = false);

// A Java object for one call. C++ that never returns to Java would otherwise keep every one until its thread ends.
template <class Object>
class Passed {
  public:
    Passed(JNIEnv* java, Object object) : m_java(java), m_object(object) {}
    Passed(const Passed&) = delete;
    ~Passed() { m_java->DeleteLocalRef(m_object); }
    operator Object() const { return m_object; }

  private:
    JNIEnv* m_java;
    Object m_object;
};
Passed<jstring> toJava(JNIEnv* java, const std::string& text);
Passed<jbyteArray> bytesToJava(JNIEnv* java, std::string_view bytes);
std::string fromJava(JNIEnv* java, jstring text);

// From now on `function` is the class's native method of this name.
void answer(JNIEnv* java, jclass owner, const char* method, const char* signature, void* function);
