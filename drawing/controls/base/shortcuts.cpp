#include "drawing/controls/base/shortcuts.h"

#include <array>
#include <utility>

#include "base/ascii.h"

namespace orv {
namespace {

struct Key {
  uint8_t Code;
  const char* Name;
};

constexpr Key kNamedKeys[] = {
    {0x08, "BkSp"},      {0x09, "Tab"},         {0x0D, "Enter"},       {0x13, "Pause"},
    {0x14, "Caps Lock"}, {0x1B, "Esc"},         {0x20, "Space"},       {0x21, "PgUp"},
    {0x22, "PgDn"},      {0x23, "End"},         {0x24, "Home"},        {0x25, "Left"},
    {0x26, "Up"},        {0x27, "Right"},       {0x28, "Down"},        {0x2C, "Prnt Scrn"},
    {0x2D, "Ins"},       {0x2E, "Del"},         {0x5D, "Application"}, {0x6A, "Num *"},
    {0x6B, "Num +"},     {0x6D, "Num -"},       {0x6E, "Num Del"},     {0x6F, "Num /"},
    {0x90, "Num Lock"},  {0x91, "Scroll Lock"}, {0xBA, ";"},           {0xBB, "="},
    {0xBC, ","},         {0xBD, "-"},           {0xBE, "."},           {0xBF, "/"},
    {0xC0, "`"},         {0xDB, "["},           {0xDC, "\\"},          {0xDD, "]"},
    {0xDE, "'"}};

struct Modifier {
  uint16_t Bit;
  Qt::KeyboardModifier Qt;
  const char* Text;
};

// The modifiers in the order in which a shortcut's text lists them.
constexpr Modifier kModifiers[] = {{scCtrl, Qt::ControlModifier, "Ctrl+"},
                                   {scShift, Qt::ShiftModifier, "Shift+"},
                                   {scAlt, Qt::AltModifier, "Alt+"}};

QString KeyName(uint8_t code) {
  const bool isCharacter = base::IsDigit(code) || base::IsUpper(code);
  if (isCharacter) return QChar(code);
  if (code >= 0x60 && code <= 0x69) return QString::number(code - 0x60);
  if (code >= 0x70 && code <= 0x87) return QStringLiteral("F%1").arg(code - 0x6F);
  for (const Key& key : kNamedKeys) {
    if (key.Code == code) return QString::fromLatin1(key.Name);
  }
  return {};
}

}  // namespace

TShortCut zwdShortCut(uint16_t key, Qt::KeyboardModifiers shift) {
  if (key > 0xFF) return {};
  for (const Modifier& modifier : kModifiers) {
    if (shift.testFlag(modifier.Qt)) key |= modifier.Bit;
  }
  return TShortCut{key};
}

void zwdShortCutToKey(TShortCut shortCut, uint16_t& key, Qt::KeyboardModifiers& shift) {
  const auto bits = static_cast<uint16_t>(shortCut);
  key = bits & 0x1FFF;
  shift = {};
  for (const Modifier& modifier : kModifiers) shift.setFlag(modifier.Qt, bits & modifier.Bit);
}

QString zwdShortCutToText(TShortCut shortCut) {
  const auto bits = static_cast<uint16_t>(shortCut);
  const QString name = KeyName(static_cast<uint8_t>(bits));
  if (name.isEmpty()) return {};
  QString text;
  for (const Modifier& modifier : kModifiers) {
    if (bits & modifier.Bit) text += QLatin1String(modifier.Text);
  }
  return text + name;
}

TShortCut zwdTextToShortCut(const QString& text) {
  QStringView rest = text;
  uint16_t modifiers = 0;
  const auto take = [&](QLatin1String prefix, uint16_t bit) {
    if (!rest.startsWith(prefix, Qt::CaseInsensitive)) return false;
    rest = rest.mid(prefix.size());
    modifiers |= bit;
    return true;
  };
  const auto takeAny = [&] {
    if (take(QLatin1String("^"), scCtrl)) return true;
    return std::ranges::any_of(
        kModifiers, [&](const Modifier& m) { return take(QLatin1String(m.Text), m.Bit); });
  };
  while (takeAny()) {
  }
  if (rest.isEmpty()) return {};
  for (int code = 0x08; code <= 0xFF; ++code) {
    if (rest.compare(KeyName(static_cast<uint8_t>(code)), Qt::CaseInsensitive) == 0)
      return TShortCut{static_cast<uint16_t>(code | modifiers)};
  }
  return {};
}

}  // namespace orv
