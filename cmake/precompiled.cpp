// Nothing: the sets of precompiled headers need a source to be compiled for.
