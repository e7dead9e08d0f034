/*
 * Puts a value of a fixed type T behind one interface, so that code which knows only Variable can
 * read, write, reset and print it. Values cross that interface as std::any, and the type is
 * checked when one is written. Code that knows the concrete box can use Value directly and skip
 * the any. How a box prints and when it counts as empty is settled at compile time by what T
 * offers.
 */
#pragma once
// A value in a box that knows its type, for whoever keeps values of many kinds.
//
//     std::unique_ptr<Variable> lives = std::make_unique<VarInt>(3);
//     lives->SetValue(2); // an int, and nothing else
//     int left = static_cast<VarInt&>(*lives);

#include "engine/base/Error.h"
#include "engine/draw/Picture.h"
#include "engine/draw/SceneRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"
#include "game/app/framework/TypeNamePair.h"

#include <fmt/chrono.h>
#include <fmt/format.h>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec4.hpp>

#include <any>
#include <array>
#include <chrono>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Morvell::Variables {

class Variable {
public:
    virtual ~Variable() = default;
    virtual std::type_index Type() const = 0;
    virtual std::any GetValue() const = 0;
    /// Throws when it is of another type.
    virtual void SetValue(const std::any& value) = 0;
    virtual void Reset() = 0;
    /// "<Null>" when there is nothing in it; the type's name for what cannot be written.
    virtual std::string Text() const = 0;
};

template <class T> class VariableOf : public Variable {
    static constexpr bool IsAny = std::is_same_v<T, std::any>;

public:
    T Value{};

    VariableOf() = default;
    // Explicit for std::any only: an any can be built from nearly every copyable type, the box
    // included, so implicit conversions would otherwise run both ways between the two.
    explicit(IsAny) VariableOf(T value) : Value(std::move(value)) {}
    operator const T&() const requires(!IsAny) { return Value; }

    // For VarObject this is std::any itself, not the type of what the any holds.
    std::type_index Type() const override { return typeid(T); }
    std::any GetValue() const override { return Value; }
    // The type must match exactly, without conversions: a VarLong offered the int 2 throws and
    // keeps its old value. An empty any throws as well, except in VarObject, which stores whatever
    // any it gets.
    void SetValue(const std::any& value) override {
        if constexpr (IsAny) Value = value;
        else if (const T* fitting = std::any_cast<T>(&value)) Value = *fitting;
        else throw Error(fmt::format("{} is no {}", TypeText(value.type()), TypeText(Type())));
    }
    void Reset() override { Value = T(); }
    // Emptiness is tested first, so Name() is not called through a null pointer.
    std::string Text() const override {
        if (IsEmpty()) return "<Null>";
        if constexpr (requires { Value->Name(); }) return Value->Name();
        else if constexpr (fmt::is_formattable<T>::value) return fmt::format("{}", Value);
        else return TypeText(Type());
    }

private:
    // The first test that compiles for T decides. Numbers pass none of them, so a VarInt of 0
    // prints "0", while a VarString of "" prints "<Null>".
    bool IsEmpty() const {
        if constexpr (requires { Value.empty(); }) return Value.empty();
        else if constexpr (requires { Value.has_value(); }) return !Value.has_value();
        else if constexpr (requires { Value == nullptr; }) return Value == nullptr;
        else return false;
    }
};

using VarBool = VariableOf<bool>;
using VarByte = VariableOf<std::uint8_t>;
using VarSByte = VariableOf<std::int8_t>;
using VarShort = VariableOf<std::int16_t>;
using VarUShort = VariableOf<std::uint16_t>;
using VarInt = VariableOf<std::int32_t>;
using VarUInt = VariableOf<std::uint32_t>;
using VarLong = VariableOf<std::int64_t>;
using VarULong = VariableOf<std::uint64_t>;
using VarFloat = VariableOf<float>;
using VarDouble = VariableOf<double>;
using VarDecimal = VariableOf<long double>; ///< the most digits that the machine counts with
using VarChar = VariableOf<char16_t>;
using VarChars = VariableOf<std::vector<char16_t>>;
using VarString = VariableOf<std::string>;
using VarBytes = VariableOf<std::vector<std::uint8_t>>;
using VarDateTime = VariableOf<std::chrono::system_clock::time_point>;

using VarColor = VariableOf<Color>;
using VarColor32 = VariableOf<std::array<std::uint8_t, 4>>;
using VarVector2 = VariableOf<Vec2>;
using VarVector3 = VariableOf<Vec3>;
using VarVector4 = VariableOf<glm::vec4>;
using VarQuaternion = VariableOf<glm::quat>;
using VarRect = VariableOf<Rect>;

using VarSceneObject = VariableOf<Ref<SceneObject>>;
using VarTransform = VarSceneObject; ///< an object has its place itself
using VarMaterial = VariableOf<Ref<SceneRenderer>>; ///< how an object looks
using VarTexture = VariableOf<std::shared_ptr<Texture>>;
using VarEngineObject = VariableOf<Ref<RefTarget>>;
using VarObject = VariableOf<std::any>;

} // namespace Morvell::Variables
