#include "plugins/designer/properties/date_time/date_format.h"

#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr const char* kFormats[] = {N_("Custom"),  "dd/mm/yy",     "dd/mm/yyyy",
                                    "mm.dd.yyyy",  "yyyymmdd",     "dd.mm.yyyy",
                                    "dd/mmm/yyyy", "dd/mmmm/yyyy", "dd/mm/yyyy H024:nn:ss",
                                    "ISODate",     "ISOOrdinal",   "ISOTime",
                                    "ISOWDay"};

}  // namespace

std::span<const char* const> TDateFormat::PredefinedFormats() {
  return kFormats;
}

QString TDateFormat::Quoted(const QString& literal) {
  return literal.isEmpty() ? literal : u'\'' + QString(literal).replace(u'\'', u"''"_s) + u'\'';
}

TDateFormat::TDateFormat(const QString& format, const QString& systemFormat)
    : FIsProposal(format.isEmpty()) {
  const QString shown = FIsProposal ? systemFormat : format;
  for (int i = 1; i < std::ssize(kFormats); ++i)
    if (shown == QLatin1String(kFormats[i])) FListIndex = i;
  if (FListIndex == 0) FCustom = shown;
}

QString TDateFormat::InForce() const {
  return FListIndex == 0 ? FCustom : QString::fromLatin1(kFormats[FListIndex]);
}

void TDateFormat::Type(const QString& custom) {
  FListIndex = 0;
  FCustom = custom;
  FIsProposal = false;
}

void TDateFormat::Append(const QString& token) {
  if (!token.isEmpty()) Type(FIsProposal ? token : FCustom + token);
}

}  // namespace orv
