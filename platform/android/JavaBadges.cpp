#include "DTO/item/DTOSprite.h"
#include "DTO/store/DTOBadgeName.h"
#include "platform/android/JavaFields.h"
#include "platform/android/jni/BadgesJni.h"

#include <ranges>

namespace pagemoor {

using kiv::util::make;

namespace {

constexpr const char* recordClass = "org/pagemoor/lib/util/badge/SerializableDTOBadge";

struct JavaMap : JavaObject {
    static constexpr std::string_view javaType = "Ljava/util/Map;";
};
struct JavaRecords : JavaObject {
    static constexpr std::string_view javaType = "[Lorg/pagemoor/lib/util/badge/SerializableDTOBadge;";
};
struct JavaRecordList : JavaObject {
    static constexpr std::string_view javaType = "Ljava/util/List;";
};

template <class T>
T createReference(JNIEnv* env, jobject object) {
    return T{JavaObject(PMJniHelper::createGlobalReference(env, object))};
}

/// Creates a Java object. Returns null if its class does not exist or there is not enough memory.
template <class... Args>
jobject newObject(JNIEnv* env, const char* path, const char* signature, Args... args) {
    jclass type = PMJniHelper::getClassID(env, path, badgesJava.logTag);
    jmethodID constructor = type ? env->GetMethodID(type, "<init>", signature) : nullptr;
    jobject object = constructor ? env->NewObject(type, constructor, args...) : nullptr;
    return PMJniHelper::clearException(env) ? nullptr : object;
}

std::string getImagePath(const Ptr<DTOSprite>& sprite) {
    return sprite ? sprite->getImagePath() : std::string();
}

jobject toJava(JNIEnv* env, const DTOBadge& badge) {
    const auto& names = badge.getBadgeNames();
    jobject map = newObject(env, "java/util/HashMap", "(I)V", jint(names.size()));
    jmethodID put = map ? env->GetMethodID(env->GetObjectClass(map), "put",
                                           "(Ljava/lang/Object;Ljava/lang/Object;)Ljava/lang/Object;")
                        : nullptr;
    // The names are added in reverse order. If two names have the same language, the first name therefore
    // replaces the second.
    for (const auto& name : std::views::reverse(names)) {
        if (!put || env->PushLocalFrame(4) != 0) break;
        env->CallObjectMethod(map, put, PMJniHelper::toJava(env, name->getLanguage()),
                              PMJniHelper::toJava(env, name->getBadgeName()));
        PMJniHelper::clearException(env);
        env->PopLocalFrame(nullptr);
    }
    return newObject(
        env, recordClass, "(Ljava/lang/String;Ljava/lang/String;Ljava/util/Map;Ljava/lang/String;)V",
        PMJniHelper::toJava(env, badge.getId()), PMJniHelper::toJava(env, getImagePath(badge.getImage())),
        map, PMJniHelper::toJava(env, getImagePath(badge.getNotEarnedImage())));
}

Ptr<DTOSprite> createSprite(const std::string& image) {
    auto sprite = make<DTOSprite>();
    sprite->setImagePath(image);
    return sprite;
}

Ptr<DTOBadge> fromJava(JNIEnv* env, jobject record) {
    const JavaFields fields(env, record);
    auto badge = make<DTOBadge>();
    badge->setId(fields.getString("m_id"));
    badge->setImage(createSprite(fields.getString("m_path")));
    if (auto notEarned = fields.getString("m_notEarnedImagePath"); !notEarned.empty())
        badge->setNotEarnedImage(createSprite(notEarned));
    auto names = createReference<JavaMap>(env, fields.getObject("m_names", "Ljava/util/Map;"));
    for (const auto& language : badgesJava.call<std::vector<std::string>>("getIdsArray", names)) {
        auto name = make<DTOBadgeName>();
        name->setLanguage(language);
        name->setBadgeName(badgesJava.call<std::string>("getNameForLanguage", names, language));
        badge->addToBadgeNames(name);
    }
    return badge;
}

} // namespace

void persistBadgesListJni(const std::string& productId, const std::vector<DTOBadge*>& badges) {
    JNIEnv* env = PMJniHelper::getJNIEnv(badgesJava.logTag);
    jobject list = env ? PMJniHelper::instantiateJavaList(env, int(badges.size())) : nullptr;
    if (!list) return;
    for (auto* badge : badges) {
        if (env->PushLocalFrame(16) != 0) break;
        PMJniHelper::addEntryToJavaList(env, list, toJava(env, *badge));
        env->PopLocalFrame(nullptr);
    }
    badgesJava.call("persistList", productId, createReference<JavaRecordList>(env, list));
    env->DeleteGlobalRef(list);
}

Badges getPersistedBadgesJni() {
    Badges badges;
    JNIEnv* env = PMJniHelper::getJNIEnv(badgesJava.logTag);
    if (!env) return badges;
    const auto stored = badgesJava.call<JavaMap>("getPersistedBadges");
    for (const auto& productId : badgesJava.call<std::vector<std::string>>("getIdsArray", stored)) {
        const auto records = badgesJava.call<JavaRecords>("getListForId", stored, productId);
        auto array = static_cast<jobjectArray>(records.get());
        auto& list = badges[productId];
        for (jsize i = 0; array && i < env->GetArrayLength(array); ++i) {
            if (env->PushLocalFrame(16) != 0) break;
            if (jobject record = env->GetObjectArrayElement(array, i)) list.push_back(fromJava(env, record));
            env->PopLocalFrame(nullptr);
        }
    }
    return badges;
}

} // namespace pagemoor
