#include "platform/android/JavaDownload.h"

#include "platform/android/JavaFields.h"

#include <map>

namespace pagemoor {

using kiv::util::make;

Ptr<DTOProgress> progressFromJava(JNIEnv* env, jobject object) {
    static std::map<std::string, Ptr<DTOProgress>> known;
    if (!object) return nullptr;
    const JavaFields fields(env, object);
    const std::string path = fields.text("m_downloadFile");
    auto& progress = known[path];
    if (!progress) {
        progress = make<DTOProgress>();
        progress->download = make<DTOBSDownload>(path);
    }
    auto& file = *progress->download;
    file.downloadId = fields.text("m_downloadId");
    file.destinationPath = fields.text("m_destinationPath");
    file.resourceVersion = fields.intNumber("m_resourceVersion");
    file.isUpdate = fields.flag("m_isUpdate");
    file.isInQueue = progress->isInQueue = fields.flag("m_isInQueue");
    file.downloadPart = fields.floatNumber("m_downloadPart");
    file.downloadParts = fields.intNumber("m_downloadParts");
    file.downloadSize = fields.longNumber("m_downloadSize");
    file.isProductPart = path.find(".obb") != path.npos;
    progress->progress = fields.doubleNumber("m_downloadProgress");
    progress->currentProgressLength = fields.doubleNumber("m_curDownloadProgressLength");
    return progress;
}

std::vector<Ptr<DTOBSDownload>> filesFromJava(JNIEnv* env, jobjectArray files) {
    std::vector<Ptr<DTOBSDownload>> all;
    for (jsize i = 0; files && i < env->GetArrayLength(files); ++i) {
        jobject object = env->GetObjectArrayElement(files, i);
        if (!object) continue;
        {
            const JavaFields fields(env, object);
            auto file = make<DTOBSDownload>(fields.text("m_name"));
            file->downloadSize = fields.longNumber("m_size");
            file->eTag = fields.text("m_etag");
            all.push_back(file);
        }
        env->DeleteLocalRef(object);
    }
    return all;
}

} // namespace pagemoor
