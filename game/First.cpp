// Keeps the library from being empty until the first feature stands.
