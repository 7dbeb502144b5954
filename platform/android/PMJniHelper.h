#pragma once

#include <jni.h>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// What every call over the border to Java needs, out and in.
class PMJniHelper {
public:
    static constexpr const char* logTag = "PMJniHelper";

    /// Known from the moment in which Java loads the library.
    static void setJavaVM(JavaVM* vm);
    /// The calling thread's environment; a thread that the VM does not know is attached and stays so.
    /// Null without a VM.
    static JNIEnv* getJNIEnv(const char* tag = logTag);
    /// A local reference, or null.
    static jclass getClassID(JNIEnv* env, const char* path, const char* tag = logTag);

    /// Both answer null, or add nothing, when Java has no room. The list is a global reference.
    static jobject instantiateJavaList(JNIEnv* env, int capacity);
    static void addEntryToJavaList(JNIEnv* env, jobject list, jobject entry);

    /// A reference of its own, so that the local one may go. Null for null.
    static std::shared_ptr<void> keep(JNIEnv* env, jobject object);

    /// Texts cross as UTF-16, whole with emoji and zeros. What is not UTF-8 counts as Latin-1.
    static jstring toJava(JNIEnv* env, std::string_view text);
    /// UTF-8; empty for null.
    static std::string fromJava(JNIEnv* env, jstring text);
    static std::vector<std::string> fromJava(JNIEnv* env, jobjectArray texts);

    /// Has the VM print a pending exception and go on. Answers whether there was one.
    static bool clearException(JNIEnv* env);
};

} // namespace pagemoor
