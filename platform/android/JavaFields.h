#pragma once

#include "platform/android/PMJniHelper.h"

namespace pagemoor {

/// Reads the fields of a Java object by their names. If a field is missing, this is logged, and the value is
/// 0 or empty.
class JavaFields {
public:
    JavaFields(JNIEnv* env, jobject object) : env(env), object(object), type(env->GetObjectClass(object)) {}
    ~JavaFields() { env->DeleteLocalRef(type); }
    JavaFields(const JavaFields&) = delete;

    std::string getString(const char* name) const {
        auto value = static_cast<jstring>(getObject(name, "Ljava/lang/String;"));
        std::string result = PMJniHelper::fromJava(env, value);
        env->DeleteLocalRef(value);
        return result;
    }
    bool getBool(const char* name) const { return get<jboolean>(name, "Z", &JNIEnv::GetBooleanField); }
    int getInt(const char* name) const { return get<jint>(name, "I", &JNIEnv::GetIntField); }
    double getLongAsDouble(const char* name) const {
        return double(get<jlong>(name, "J", &JNIEnv::GetLongField));
    }
    float getFloat(const char* name) const { return get<jfloat>(name, "F", &JNIEnv::GetFloatField); }
    double getDouble(const char* name) const { return get<jdouble>(name, "D", &JNIEnv::GetDoubleField); }
    /// Returns a local reference to an object, or null.
    jobject getObject(const char* name, const char* signature) const {
        return get<jobject>(name, signature, &JNIEnv::GetObjectField);
    }

private:
    template <class T>
    T get(const char* name, const char* signature, T (JNIEnv::*read)(jobject, jfieldID)) const {
        jfieldID field = env->GetFieldID(type, name, signature);
        if (!field) PMJniHelper::clearException(env);
        return field ? (env->*read)(object, field) : T();
    }

    JNIEnv* env;
    jobject object;
    jclass type;
};

} // namespace pagemoor
