#include "model/document/text/text_helper.h"

namespace orv {

QString TzelTextHelper::Composed(const QString& text) {
  if (std::ranges::none_of(text, IsAccent)) return text;
  QString composed;
  for (qsizetype begin = 0, end = 0; begin < text.size(); begin = end) {
    end = std::find_if_not(text.begin() + begin + 1, text.end(), IsAccent) - text.begin();
    const QString letter = text.sliced(begin, end - begin);
    composed += letter.size() > 1 ? letter.normalized(QString::NormalizationForm_C) : letter;
  }
  return composed;
}

QString TzelTextHelper::AsShown(const QString& text) {
  return Composed(text).remove(kSoftHyphen).replace(u'\t', u' ');
}

}  // namespace orv
