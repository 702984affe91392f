// What has to be running for the main window to exist, for as long as this lives.
#pragma once

namespace orv {

class THostSession {
 public:
  // Needs the application object and the started shared services. Throws when the catalogues
  // cannot be had.
  THostSession();
  THostSession(const THostSession&) = delete;
  // Gives jobs that are under way some time to get through.
  ~THostSession();
};

}  // namespace orv
