// Text formats of QR codes that phones understand, such as contact cards.
#include <array>

#include "model/objects/barcodes/construction/construction.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

QString Line(const QString& text) {
  return text + u"[U:LF]"_s;
}

// Escapes semicolons, because they end a value.
QString Escaped(QString value) {
  return value.replace(u'\\', u"\\\\"_s).replace(u';', u"\\;"_s);
}

// Escapes line breaks, because they end a line of a contact card.
QString OnOneLine(QString value) {
  return value.remove(u'\r').replace(u'\n', u"\\n"_s);
}

// A line of a contact card with five positions, each of which is filled by an item.
struct TStructuredLine {
  QString Tag;
  bool IsRequired = false;
  QStringList Positions = QStringList(5);

  QString Text() const {
    const bool isNeeded = IsRequired || !Positions.join(QString()).isEmpty();
    return isNeeded ? Line(Tag + Positions.join(u';')) : QString();
  }
};

QString ContactCard(const TzelBCConstruction& items) {
  std::array<TStructuredLine, 3> structured = {
      {{u"N:"_s, true}, {u"ADR;HOME:;;"_s}, {u"ADR;WORK:;;"_s}}};
  QString card = Line(u"BEGIN:VCARD"_s);
  for (const TzelBCConstructionItem& item : items.All()) {
    const auto line = std::ranges::find(structured, item.vCardTag, &TStructuredLine::Tag);
    if (line == structured.end()) {
      card += Line(item.vCardTag + OnOneLine(item.GetSourceText()));
    } else if (item.vCardIndexInTag >= 1 && item.vCardIndexInTag <= line->Positions.size()) {
      line->Positions[item.vCardIndexInTag - 1] = OnOneLine(Escaped(item.GetSourceText()));
    }
  }
  for (const TStructuredLine& line : structured) card += line.Text();
  return card + u"END:VCARD"_s;
}

}  // namespace

QString TzelBCConstruction::GetCompleteResultAsQR() const {
  using enum TzelBarcodeWizardMode;
  if (!HasResult()) return {};
  // Further items may be left over from another type of QR code. They are ignored.
  const auto value = [this](int i) { return i < Count() ? GetItem(i).GetSourceText() : QString(); };
  switch (FWizardMode) {
    case bcwvCard:
      return ContactCard(*this);
    case bcwPhoneNumber:
      return u"TEL:"_s + value(0);
    case bcwSMS:
      return u"SMSTO:%1:%2"_s.arg(value(0), value(1));
    case bcwEmail:
      return u"SMTP:%1:%2:%3"_s.arg(value(0), value(1), value(2));
    case bcwWifi:
      return u"WIFI:T:%1;S:%2;P:%3;;"_s.arg(value(0), Escaped(value(1)), Escaped(value(2)));
    default:
      return value(0);
  }
}

}  // namespace orv
