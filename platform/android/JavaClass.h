#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

/// Functions for calling Java methods. For example, `audioJava.call<float>("getSystemVolume")` finds the
/// class and the method, and derives the Java signature "()F" from the C++ types. The arguments and the
/// result are converted. Missing methods and Java exceptions are logged.
namespace pagemoor {

/// A reference to a Java object. Java does not free the object while the reference exists.
class JavaObject {
public:
    JavaObject() = default;
    explicit JavaObject(std::shared_ptr<void> reference) : reference(std::move(reference)) {}
    void* get() const { return reference.get(); }
    explicit operator bool() const { return bool(reference); }

private:
    std::shared_ptr<void> reference;
};

/// A secret text such as a password. The Java method receives the text as a string. The function that
/// observes all calls (see `setJavaCallObserver`) receives "(secret)" instead.
struct Secret {
    std::string_view text;
};
/// A list of texts that Java receives as a `java.util.List`. A `std::vector` is converted to a Java array
/// instead.
struct JavaList {
    std::span<const std::string> texts;
};

using JavaArgument = std::variant<bool, std::int32_t, std::int64_t, float, std::string_view, Secret,
                                  std::span<const std::string>, JavaList, JavaObject>;
using JavaResult = std::variant<std::monostate, bool, std::int32_t, float, std::string,
                                std::vector<std::string>, JavaObject>;

/// The name of a type in the signature of a Java method.
template <class T>
constexpr std::string_view javaType = T::javaType;
template <>
inline constexpr std::string_view javaType<void> = "V";
template <>
inline constexpr std::string_view javaType<bool> = "Z";
template <>
inline constexpr std::string_view javaType<std::int32_t> = "I";
template <>
inline constexpr std::string_view javaType<std::int64_t> = "J";
template <>
inline constexpr std::string_view javaType<float> = "F";
template <>
inline constexpr std::string_view javaType<std::string> = "Ljava/lang/String;";
template <>
inline constexpr std::string_view javaType<Secret> = javaType<std::string>;
template <>
inline constexpr std::string_view javaType<std::vector<std::string>> = "[Ljava/lang/String;";
template <>
inline constexpr std::string_view javaType<JavaList> = "Ljava/util/List;";

template <class R, class... Args>
struct JavaSignature {
    static constexpr auto text = [] {
        std::array<char, (javaType<R>.size() + ... + javaType<Args>.size()) + 3> all{};
        char* to = all.data();
        auto add = [&](std::string_view part) { to = std::copy(part.begin(), part.end(), to); };
        add("(");
        (add(javaType<Args>), ...);
        add(")");
        add(javaType<R>);
        return all;
    }();
};

/// The type that represents the argument type `T` in the signature of a Java method. For example,
/// `std::string` represents all types that can be converted to `std::string_view`.
template <class T>
using SignatureType =
    std::conditional_t<std::convertible_to<const T&, std::string_view>, std::string, std::remove_cvref_t<T>>;

/// A Java class with static methods. The names of the class and its methods must be string literals, because
/// found methods are cached by the addresses of these names.
class JavaClass {
public:
    const char* path; ///< the name of the class, for example "org/pagemoor/lib/PMHelper"
    const char* logTag;
    /// Messages for the log. "%s" stands for the name of the missing class or method. If a message is null,
    /// it is not logged.
    const char* classMissingMessage = "Failed to find class of %s";
    const char* methodMissingMessage = "Failed to find static method id of %s";
    bool reportsCallsToObserver = true;

    /// Calls a method. Returns a default value if the method is missing or throws an exception.
    template <class R = void, class... Args>
    R call(const char* method, const Args&... args) const {
        if constexpr (std::is_void_v<R>)
            callMethod({}, method, getSignature<R, Args...>(), {JavaArgument(args)...});
        else
            return tryCall<R>(method, args...).value_or(R());
    }

    /// Calls a method. Returns `fallback` if the method is missing or throws an exception.
    template <class R, class... Args>
    R callOr(R fallback, const char* method, const Args&... args) const {
        return tryCall<R>(method, args...).value_or(std::move(fallback));
    }

    template <class R, class... Args>
    std::optional<R> tryCall(const char* method, const Args&... args) const {
        return convertResult<R>(callMethod({}, method, getSignature<R, Args...>(), {JavaArgument(args)...}));
    }

    /// Calls a method of `object`. Returns no value if the method is missing or throws an exception.
    template <class R, class... Args>
    std::optional<R> tryCallOn(const JavaObject& object, const char* method, const Args&... args) const {
        return convertResult<R>(
            callMethod(object, method, getSignature<R, Args...>(), {JavaArgument(args)...}));
    }

private:
    static constexpr std::size_t maxArguments = 16;

    template <class R, class... Args>
    static constexpr const char* getSignature() {
        static_assert(sizeof...(Args) <= maxArguments);
        return JavaSignature<R, SignatureType<Args>...>::text.data();
    }

    /// Returns no value if the method is missing or throws an exception.
    std::optional<JavaResult> callMethod(const JavaObject& target, const char* method, const char* signature,
                                         std::initializer_list<JavaArgument> args) const;

    template <class R>
    static std::optional<R> convertResult(std::optional<JavaResult> result) {
        if (!result) return std::nullopt;
        if constexpr (std::derived_from<R, JavaObject>)
            return R{std::get<JavaObject>(std::move(*result))};
        else
            return std::get<R>(std::move(*result));
    }
};

/// Sets a function that receives the text of each call to Java, for example
/// `PMHelper.playNarration("one.wav", false)`. Null removes the function. Calls are left out if
/// `reportsCallsToObserver` is false or while an `UnobservedJavaCalls` object exists.
void setJavaCallObserver(std::function<void(std::string)> observer);

} // namespace pagemoor
