#include "plugins/designer/fields/font_advice.h"

#include "common/text/translate.h"

namespace orv {

using namespace Qt::StringLiterals;

QString FontAdvice() {
  const auto tagged = [](const char* tag, const char* key) {
    return u"<%1>%2</%1>"_s.arg(QLatin1String(tag), Tr(key).toHtmlEscaped());
  };
  QString advice =
      tagged("p", N_("Change the font face.")) + tagged("h4", N_("Info about fonts")) + u"<hr>"_s;
  for (const char* const paragraph :
       {N_("For best performance, prefer to use native fonts."),
        N_("Of course you can also use other fonts, but this will, "
           "in some cases introduce some extra delays to get the first label."),
        N_("This delay will vary depending on:")})
    advice += tagged("p", paragraph);
  advice += u"<ul>"_s;
  for (const char* const item :
       {N_("The number of different fonts"), N_("The size of the font file"),
        N_("The destination storage in printer"), N_("The printer itself")})
    advice += tagged("li", item);
  return advice + u"</ul>"_s;
}

}  // namespace orv
