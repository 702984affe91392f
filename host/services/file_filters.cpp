#include "host/services/file_filters.h"

#include "common/app_name.h"
#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString DocumentFilter() {
  return QString::asprintf(gettext("%s file (*.zel)|*.zel"),
                           qUtf8Printable(TzelUtils::GetAppCommercialName(u"ORV"_s, false)));
}

}  // namespace

QString TFileFilter::Extension() const {
  return Text.section(u'|', 1).section(u';', 0, 0).remove(u'*');
}

std::vector<TFileFilter> TFileFilters::Translated() const {
  std::vector<TFileFilter> filters{{DocumentFilter()}};
  for (const TFileFilter& filter : FOfPlugins)
    if (filter.Plugin) filters.push_back({Tr(filter.Text.toUtf8()), filter.Plugin});
  return filters;
}

QString TFileFilters::Joined() const {
  QStringList texts;
  for (const TFileFilter& filter : Translated()) texts.append(filter.Text);
  return texts.join(u'|');
}

bool TFileFilters::Add(const QString& filter, QObject& plugin) {
  if (filter == DocumentFilter() || PluginOf(filter)) return false;
  FOfPlugins.push_back({filter, &plugin});
  return true;
}

void TFileFilters::Remove(const QStringList& filters) {
  std::erase_if(FOfPlugins, [&](const TFileFilter& entry) { return filters.contains(entry.Text); });
}

void TFileFilters::RemoveAllOf(const QObject& plugin) {
  std::erase_if(FOfPlugins, [&](const TFileFilter& entry) { return entry.Plugin == &plugin; });
}

QObject* TFileFilters::PluginOf(const QString& filter) const {
  for (const TFileFilter& entry : FOfPlugins)
    if (entry.Plugin && entry.Text == filter) return entry.Plugin;
  return nullptr;
}

QObject* TFileFilters::PluginFor(const QString& fileName) const {
  for (const TFileFilter& entry : FOfPlugins)
    if (entry.Plugin && fileName.endsWith(entry.Extension(), Qt::CaseInsensitive))
      return entry.Plugin;
  return nullptr;
}

}  // namespace orv
