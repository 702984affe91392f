#include "model/document/values/edit_mask.h"

#include <algorithm>

namespace orv {
namespace {

constexpr QStringView kRequired = u"0LAC";
constexpr QStringView kOptional = u"9lac#";

}  // namespace

bool TEditMask::TSlot::IsRequired() const {
  return !IsLiteral && kRequired.contains(Character);
}

bool TEditMask::TSlot::Takes(QChar character) const {
  if (IsLiteral) return character == Character;
  if (character == u' ') return !IsRequired();
  switch (Character.toUpper().unicode()) {
    case u'L':
      return character.isLetter();
    case u'A':
      return character.isLetter() || character.isDigit();
    case u'C':
      return true;
    case u'#':
      return character.isDigit() || character == u'+' || character == u'-';
    default:
      return character.isDigit();
  }
}

QString TEditMask::Pattern(QStringView mask) {
  qsizetype end = 0;
  while (end < mask.size() && mask[end] != u';') end += mask[end] == u'\\' ? 2 : 1;
  return mask.left(end).toString();
}

TEditMask::TEditMask(QStringView mask) {
  const QString pattern = Pattern(mask);
  for (qsizetype i = 0; i < pattern.size(); ++i) {
    const QChar character = pattern[i];
    if (character == u'!') {
      FPadsLeft = true;
    } else if (QStringView(pattern).sliced(i).startsWith(u"<>")) {
      FLastCase = TCase::Either;
      ++i;
    } else if (character == u'>' || character == u'<') {
      FLastCase = character == u'>' ? TCase::Upper : TCase::Lower;
    } else if (character == u'\\') {
      if (++i < pattern.size()) FSlots.push_back({pattern[i], true, TCase::Either});
    } else {
      const bool isLiteral = !kRequired.contains(character) && !kOptional.contains(character);
      FSlots.push_back({character, isLiteral, isLiteral ? TCase::Either : FLastCase});
    }
  }
}

QChar TEditMask::InCase(QChar character, TCase letterCase) {
  if (letterCase == TCase::Either) return character;
  return letterCase == TCase::Upper ? character.toUpper() : character.toLower();
}

QString TEditMask::Fill(std::span<const TSlot> stretch, QStringView value, QChar fill) const {
  const qsizetype positions = std::ranges::count(stretch, false, &TSlot::IsLiteral);
  // The index of the next character in `value`. Negative while positions on the left stay empty.
  qsizetype next = FPadsLeft ? value.size() - positions : 0;
  QString text;
  const auto keep = [&](QStringView surplus) {
    for (const QChar character : surplus) text += InCase(character, FLastCase);
  };
  if (next > 0) keep(value.first(next));
  for (const TSlot& slot : stretch) {
    if (slot.IsLiteral) {
      text += slot.Character;
      continue;
    }
    text += next >= 0 && next < value.size() ? InCase(value[next], slot.Case) : fill;
    ++next;
  }
  if (next < value.size()) keep(value.sliced(next));
  return text;
}

QString TEditMask::Format(QStringView value, QChar fill) const {
  return Fill(FSlots, value, fill);
}

QString TEditMask::PadLiterals(QStringView value, QChar fill) const {
  QString text;
  auto begin = FSlots.begin();
  for (auto slot = begin; slot != FSlots.end(); ++slot) {
    const qsizetype found = slot->IsLiteral ? value.indexOf(slot->Character) : -1;
    // If a literal follows more characters than there are positions, it belongs to the value.
    if (found < 0 || found > slot - begin) continue;
    text += Fill({begin, slot}, value.first(found), fill) + slot->Character;
    value = value.sliced(found + 1);
    begin = slot + 1;
  }
  return text + Fill({begin, FSlots.end()}, value, fill);
}

TEditMask::TFit TEditMask::Check(QStringView text) const {
  if (FSlots.empty()) return TFit::Complete;
  if (text.size() > Length()) return TFit::Invalid;
  for (qsizetype i = 0; i < text.size(); ++i) {
    if (!FSlots[i].Takes(text[i])) return TFit::Invalid;
  }
  const bool lacks = std::any_of(FSlots.begin() + text.size(), FSlots.end(),
                                 [](const TSlot& slot) { return slot.IsRequired(); });
  return lacks ? TFit::Incomplete : TFit::Complete;
}

QString TEditMask::WithLiterals(QStringView text) const {
  QString result;
  for (const QChar typed : text) {
    for (qsizetype i = result.size();
         i < Length() && FSlots[i].IsLiteral && FSlots[i].Character != typed; ++i)
      result += FSlots[i].Character;
    result += typed;
  }
  return result;
}

QString TEditMask::WithCase(QStringView text) const {
  QString result = text.toString();
  for (qsizetype i = 0; i < result.size(); ++i)
    result[i] = InCase(result[i], i < Length() ? FSlots[i].Case : FLastCase);
  return result;
}

}  // namespace orv
