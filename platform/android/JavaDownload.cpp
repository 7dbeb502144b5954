#include "platform/android/JavaDownload.h"

#include "platform/android/JavaFields.h"

#include <map>

namespace pagemoor {

using kiv::util::make;

Ptr<DTOProgress> progressFromJava(JNIEnv* env, jobject object) {
    static std::map<std::string, Ptr<DTOProgress>> known;
    if (!object) return nullptr;
    const JavaFields fields(env, object);
    const std::string path = fields.getString("m_downloadFile");
    auto& progress = known[path];
    if (!progress) {
        progress = make<DTOProgress>();
        progress->download = make<DTOBSDownload>(path);
    }
    auto& file = *progress->download;
    file.downloadId = fields.getString("m_downloadId");
    file.destinationPath = fields.getString("m_destinationPath");
    file.resourceVersion = fields.getInt("m_resourceVersion");
    file.isUpdate = fields.getBool("m_isUpdate");
    file.isInQueue = progress->isInQueue = fields.getBool("m_isInQueue");
    file.downloadPart = fields.getFloat("m_downloadPart");
    file.downloadParts = fields.getInt("m_downloadParts");
    file.downloadSize = fields.getLongAsDouble("m_downloadSize");
    file.isProductPart = DTOBSDownload::isPackage(path);
    progress->progress = fields.getDouble("m_downloadProgress");
    progress->downloadedByteCount = fields.getDouble("m_curDownloadProgressLength");
    return progress;
}

std::vector<Ptr<DTOBSDownload>> filesFromJava(JNIEnv* env, jobjectArray files) {
    std::vector<Ptr<DTOBSDownload>> all;
    for (jsize i = 0; files && i < env->GetArrayLength(files); ++i) {
        jobject object = env->GetObjectArrayElement(files, i);
        if (!object) continue;
        {
            const JavaFields fields(env, object);
            auto file = make<DTOBSDownload>(fields.getString("m_name"));
            file->downloadSize = fields.getLongAsDouble("m_size");
            file->eTag = fields.getString("m_etag");
            all.push_back(file);
        }
        env->DeleteLocalRef(object);
    }
    return all;
}

} // namespace pagemoor
