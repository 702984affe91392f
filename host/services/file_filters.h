// The file types of the Open or of the Save dialog: the label document's, and those of plug-ins.
#pragma once

#include <QPointer>
#include <QStringList>
#include <vector>

namespace orv {

struct TFileFilter {
  // Of the first mask, such as ".lbl".
  QString Extension() const;

  QString Text;              // "Description (*.a)|*.a"
  QPointer<QObject> Plugin;  // null for the label document
};

class TFileFilters {
 public:
  // In the user's language, the label document first.
  std::vector<TFileFilter> Translated() const;
  // Those with "|" between them.
  QString Joined() const;

  // False for a filter that is there already.
  bool Add(const QString& filter, QObject& plugin);
  void Remove(const QStringList& filters);
  void RemoveAllOf(const QObject& plugin);
  // Null for none. The second goes by the extension, in any letter case.
  QObject* PluginOf(const QString& filter) const;
  QObject* PluginFor(const QString& fileName) const;

 private:
  std::vector<TFileFilter> FOfPlugins;
};

}  // namespace orv
