#pragma once

#include "DTO/store/Downloads.h"

#include <jni.h>

/// What the Java side tells of files, read from its objects.
namespace pagemoor {

/// The same record each time for the same file, so whoever keeps it sees how it gets on. Null without an
/// object.
Ptr<DTOProgress> progressFromJava(JNIEnv* env, jobject download);

/// A list of what is in a folder.
std::vector<Ptr<DTOBSDownload>> filesFromJava(JNIEnv* env, jobjectArray files);

} // namespace pagemoor
