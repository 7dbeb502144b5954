#include "platform/android/JavaDownload.h"

#include "platform/android/PMJniHelper.h"

#include <map>

namespace pagemoor {

using kiv::util::make;

namespace {

/// Reads fields by their names. One that is missing is logged and counts as nothing.
class Fields {
public:
    Fields(JNIEnv* env, jobject object) : env(env), object(object), type(env->GetObjectClass(object)) {}
    ~Fields() { env->DeleteLocalRef(type); }

    std::string text(const char* name) const {
        auto value = static_cast<jstring>(get<jobject>(name, "Ljava/lang/String;", &JNIEnv::GetObjectField));
        std::string result = PMJniHelper::fromJava(env, value);
        env->DeleteLocalRef(value);
        return result;
    }
    bool flag(const char* name) const { return get<jboolean>(name, "Z", &JNIEnv::GetBooleanField); }
    int number(const char* name) const { return get<jint>(name, "I", &JNIEnv::GetIntField); }
    double bytes(const char* name) const { return double(get<jlong>(name, "J", &JNIEnv::GetLongField)); }
    float part(const char* name) const { return get<jfloat>(name, "F", &JNIEnv::GetFloatField); }
    double real(const char* name) const { return get<jdouble>(name, "D", &JNIEnv::GetDoubleField); }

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

} // namespace

Ptr<DTOProgress> progressFromJava(JNIEnv* env, jobject object) {
    static std::map<std::string, Ptr<DTOProgress>> known;
    if (!object) return nullptr;
    const Fields fields(env, object);
    const std::string path = fields.text("m_downloadFile");
    auto& progress = known[path];
    if (!progress) {
        progress = make<DTOProgress>();
        progress->download = make<DTOBSDownload>(path);
    }
    auto& file = *progress->download;
    file.downloadId = fields.text("m_downloadId");
    file.destinationPath = fields.text("m_destinationPath");
    file.resourceVersion = fields.number("m_resourceVersion");
    file.isUpdate = fields.flag("m_isUpdate");
    file.isInQueue = progress->isInQueue = fields.flag("m_isInQueue");
    file.downloadPart = fields.part("m_downloadPart");
    file.downloadParts = fields.number("m_downloadParts");
    file.downloadSize = fields.bytes("m_downloadSize");
    file.isProductPart = path.find(".obb") != path.npos;
    progress->progress = fields.real("m_downloadProgress");
    progress->currentProgressLength = fields.real("m_curDownloadProgressLength");
    return progress;
}

std::vector<Ptr<DTOBSDownload>> filesFromJava(JNIEnv* env, jobjectArray files) {
    std::vector<Ptr<DTOBSDownload>> all;
    for (jsize i = 0; files && i < env->GetArrayLength(files); ++i) {
        jobject object = env->GetObjectArrayElement(files, i);
        if (!object) continue;
        {
            const Fields fields(env, object);
            auto file = make<DTOBSDownload>(fields.text("m_name"));
            file->downloadSize = fields.bytes("m_size");
            file->eTag = fields.text("m_etag");
            all.push_back(file);
        }
        env->DeleteLocalRef(object);
    }
    return all;
}

} // namespace pagemoor
