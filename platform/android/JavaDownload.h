#pragma once

#include "DTO/store/Downloads.h"

#include <jni.h>

/// Converts the Java objects that describe files and downloads.
namespace pagemoor {

/// Returns the progress of a download. Each file has only one `DTOProgress` object, and each call updates
/// this object. Returns null if `object` is null.
Ptr<DTOProgress> progressFromJava(JNIEnv* env, jobject object);

/// Converts a Java array that describes the files in a folder.
std::vector<Ptr<DTOBSDownload>> filesFromJava(JNIEnv* env, jobjectArray files);

} // namespace pagemoor
