// A small set of enumerators: up to 64 of them, held in one word, usable in constant expressions.
//
//   constexpr TSet styles{Style::Bold, Style::Italic};
//   if (styles.Contains(Style::Bold)) styles - Style::Bold ...
#pragma once

#include <bit>
#include <cstdint>
#include <initializer_list>
#include <type_traits>

namespace orv {

template <typename E>
requires std::is_enum_v<E>
class TSet {
 public:
  // Walks the members in the order of their values.
  class TIterator {
   public:
    constexpr explicit TIterator(uint64_t rest) : FRest(rest) {}
    constexpr E operator*() const { return static_cast<E>(std::countr_zero(FRest)); }
    constexpr TIterator& operator++() {
      FRest &= FRest - 1;
      return *this;
    }
    constexpr bool operator==(const TIterator&) const = default;

   private:
    uint64_t FRest;
  };

  constexpr TSet() = default;
  constexpr TSet(E member) : FBits(Bit(member)) {}
  constexpr TSet(std::initializer_list<E> members) {
    for (const E member : members) FBits |= Bit(member);
  }

  // Converts a stored set. Bit 0 stands for the first enumerator.
  static constexpr TSet FromBits(uint64_t bits) {
    TSet set;
    set.FBits = bits;
    return set;
  }
  constexpr uint64_t Bits() const { return FBits; }

  constexpr bool Contains(E member) const { return (FBits & Bit(member)) != 0; }
  constexpr bool IsEmpty() const { return FBits == 0; }
  constexpr int Size() const { return std::popcount(FBits); }

  constexpr void Include(E member) { FBits |= Bit(member); }
  constexpr void Exclude(E member) { FBits &= ~Bit(member); }
  constexpr void Set(E member, bool present) { present ? Include(member) : Exclude(member); }

  // Union, difference and intersection.
  constexpr TSet& operator+=(TSet other) { return *this = *this + other; }
  constexpr TSet& operator-=(TSet other) { return *this = *this - other; }
  constexpr TSet& operator*=(TSet other) { return *this = *this * other; }
  friend constexpr TSet operator+(TSet a, TSet b) { return FromBits(a.FBits | b.FBits); }
  friend constexpr TSet operator-(TSet a, TSet b) { return FromBits(a.FBits & ~b.FBits); }
  friend constexpr TSet operator*(TSet a, TSet b) { return FromBits(a.FBits & b.FBits); }

  friend constexpr bool operator==(TSet a, TSet b) { return a.FBits == b.FBits; }
  // Returns whether one set is a subset of the other.
  friend constexpr bool operator<=(TSet a, TSet b) { return (a - b).IsEmpty(); }
  friend constexpr bool operator>=(TSet a, TSet b) { return b <= a; }

  constexpr TIterator begin() const { return TIterator(FBits); }
  constexpr TIterator end() const { return TIterator(0); }

 private:
  static constexpr uint64_t Bit(E member) { return uint64_t{1} << static_cast<unsigned>(member); }

  uint64_t FBits = 0;
};

}  // namespace orv
