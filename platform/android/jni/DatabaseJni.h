/*
 * Fetches store data and cached replies from two Java classes, and picks single values out of the
 * JSON that comes back. Many functions write a line to the device log, pass their texts to Java
 * and hand back a `JsonObject` or `JsonArray`, which can be null. The functions that read JSON
 * values accept such a null and answer with a fallback, so a reply can go straight into them.
 * Nested data is read in steps: a member as text, the text as a new object or array, then the
 * elements by index.
 */
#pragma once

#include "platform/android/DeviceLog.h"
#include "platform/android/JavaClass.h"

/// Calls to the Java side for the database of the store and its cache. The results are JSON objects in Java.
/// Of these functions, the program only uses `getJsonObjectStringJNI`. The Java side defines the meaning of
/// the parameters `text` and `a` to `e`.
namespace pagemoor {

// Adds no state to `JavaObject`. The separate type lets the compiler tell objects from arrays, and
// JNI finds a method only if its signature matches exactly, including the leading L, the slashes
// and the final semicolon.
struct JsonObject : JavaObject {
    /// The name of the class in the signatures of Java methods.
    static constexpr std::string_view javaType = "Lorg/json/JSONObject;";
};
struct JsonArray : JavaObject {
    /// The name of the class in the signatures of Java methods.
    static constexpr std::string_view javaType = "Lorg/json/JSONArray;";
};

/// `databaseJava` and `conversionJava` call the same Java class. Only `conversionJava` logs missing methods.
inline constexpr JavaClass databaseJava{"org/pagemoor/lib/jni/PMDBInterfaceJni", "libPMDBInterface",
                                        "Failed to find class of %s", nullptr};
inline constexpr JavaClass conversionJava{"org/pagemoor/lib/jni/PMDBInterfaceJni", "libPMDBInterface"};
inline constexpr JavaClass databaseCacheJava{"org/pagemoor/lib/jni/PMDBCacheJni", "libPMDBCache"};

// Uses the tag of `databaseJava`, which is also the tag of `conversionJava`, so the lines of both
// appear together in the device log.
inline void writeDatabaseLog(const std::string& text) {
    writeDeviceLog(LogPriority::Debug, databaseJava.logTag, text);
}
inline void writeDatabaseCacheLog(const std::string& text) {
    writeDeviceLog(LogPriority::Debug, databaseCacheJava.logTag, text);
}

inline JsonObject getProductListJNI(const std::string& text) {
    writeDatabaseLog("get product list jni called: " + text);
    return databaseJava.call<JsonObject>("getProductList", text);
}
inline JsonObject getPackListJNI() {
    writeDatabaseLog("get pack list jni called");
    return databaseJava.call<JsonObject>("getPackList");
}
inline JsonObject getSubscriptionListJNI() {
    writeDatabaseLog("get subscription list jni called");
    return databaseJava.call<JsonObject>("getSubscriptionList");
}
inline void updateCachedProductResources(const std::string& productId) {
    writeDatabaseLog("updateCachedProductResources(" + productId + ") called.");
    databaseJava.call("updateCachedProductResources", productId);
}
inline JsonObject getProductResourcesJNI(const std::string& productId) {
    writeDatabaseLog("getProductResourcesJNI(" + productId + "): before calling java method.");
    // The result is kept in a variable so that the second line can be written after the call. A
    // log with the first line but not the second shows that the call did not return.
    auto resources = databaseJava.call<JsonObject>("getProductResources", productId);
    writeDatabaseLog("getProductResourcesJNI(" + productId + "): after calling java method.");
    return resources;
}
inline JsonObject getProductResourcesBypassCacheJNI(const std::string& productId) {
    writeDatabaseLog("getProductResourcesBypassCacheJNI(" + productId + "): before calling java method.");
    auto resources = databaseJava.call<JsonObject>("getProductResourcesBypassCache", productId);
    writeDatabaseLog("getProductResourcesBypassCacheJNI(" + productId + "): after calling java method.");
    return resources;
}
inline JsonObject getCampaignListJNI() { return databaseJava.call<JsonObject>("getCampaignList"); }
inline JsonObject getCampaignDetailsJNI(const std::string& campaignId) {
    return databaseJava.call<JsonObject>("getCampaignDetails", campaignId);
}
inline void incrementVersionFromCacheJNI(const std::string& text) {
    databaseJava.call("incrementVersionFromCache", text);
}
inline float getPriceFromTablePrice(const std::string& sku) {
    // A result of -1 means that no price could be read, which keeps this case apart from a real
    // price of 0. Callers have to test for it before they show or add the price. The fallback is a
    // float because the Java result is read as a float.
    return databaseJava.callOr(-1.0f, "getPriceFromTablePrice", sku);
}

// --- Values in JSON objects
inline std::string getJsonObjectStringJNI(const JsonObject& object, const std::string& member,
                                          const std::string& fallback) {
    // A Java method cannot be called on a null object, so this case ends before the call.
    if (!object) return fallback;
    // The fallback is used twice: `optString` returns it if the object lacks the member, and
    // `value_or` supplies it if the call gives no result. `optString` also converts other values
    // to text, so for {"success": true} the member `success` gives "true".
    return databaseJava.tryCallOn<std::string>(object, "optString", member, fallback).value_or(fallback);
}
inline JsonObject toJsonObjectJNI(const std::string& json) {
    writeDatabaseLog("called toJsonObject method");
    return conversionJava.call<JsonObject>("toJsonObject", json);
}
inline JsonObject getResponseContentJNI(const JsonObject& reply) {
    // The content takes a detour through text: it is read as a string, and Java then makes a new
    // object from it. If the reply is null or has no `content`, the conversion is still called,
    // with the fallback text.
    return toJsonObjectJNI(getJsonObjectStringJNI(reply, "content", ""));
}
inline JsonArray getJsonArrayJNI(const JsonObject& object, const std::string& member) {
    writeDatabaseLog("called toJsonArray method");
    return conversionJava.call<JsonArray>("toJsonArray", getJsonObjectStringJNI(object, member, ""));
}
inline int getJsonArrayLengthJNI(const JsonArray& array) {
    writeDatabaseLog("get json array length called");
    // A null array and a failed call both count as length 0, so a loop from 0 to the length simply
    // does not run.
    return array ? databaseJava.tryCallOn<int>(array, "length").value_or(0) : 0;
}
inline std::string getStringAtIndexOfJsonArrayJNI(const JsonArray& array, int index) {
    // Indexes start at 0, so an array of length 3 has the indexes 0 to 2. Take the limit from
    // `getJsonArrayLengthJNI`.
    return array ? databaseJava.tryCallOn<std::string>(array, "getString", index).value_or("") : "";
}
inline bool isSuccessful(const JsonObject& reply) {
    std::string success = getJsonObjectStringJNI(reply, "success", "");
    if (reply) writeDatabaseLog("success: " + success);
    // The comparison is exact. Both the JSON value true and the text "true" count as success, but
    // "True" or 1 do not. A null reply counts as a failure, and is not logged.
    return success == "true";
}
inline std::string getErrorDetails(const JsonObject& reply) {
    std::string message = getJsonObjectStringJNI(reply, "message", "");
    if (reply) writeDatabaseLog("Error message: " + message);
    return message;
}

// --- Cache
inline JsonObject getGetResponseFromCacheJNI(const std::string& a, const std::string& b, const std::string& c,
                                             const std::string& d, const std::string& e) {
    writeDatabaseCacheLog("getGetResponseFromCache JNI called.");
    return databaseCacheJava.call<JsonObject>("getGetResponseFromCache", a, b, c, d, e);
}
// The result is an array, unlike that of `getGetResponseFromCacheJNI`. Read it with
// `getJsonArrayLengthJNI` and `getStringAtIndexOfJsonArrayJNI`.
inline JsonArray getScanResponseFromCacheJNI(const std::string& text) {
    writeDatabaseCacheLog("getScanResponseFromCache JNI called.");
    return databaseCacheJava.call<JsonArray>("getScanResponseFromCache", text);
}
inline void cacheGetResponseJNI(const JsonObject& response, const std::string& a, const std::string& b,
                                const std::string& c) {
    writeDatabaseCacheLog("called cacheGetResponse method");
    databaseCacheJava.call("cacheGetResponse", response, a, b, c);
}
inline void cacheScanResponseJNI(const JsonObject& response, const std::string& text) {
    // The name "cacheGetResponse" is correct. The Java class has no method "cacheScanResponse".
    writeDatabaseCacheLog("called cacheGetResponse method");
    // Java tells the two methods of this name apart by their parameters: one text here, three
    // texts in `cacheGetResponseJNI`. Adding or removing an argument would select a different
    // method.
    databaseCacheJava.call("cacheGetResponse", response, text);
}

} // namespace pagemoor
